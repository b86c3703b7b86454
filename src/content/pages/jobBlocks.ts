/** Content blocks of the page about jobs: its beginning, the vacancies, whom to write to. */
export const jobBlocks = ['job_top_pwa', 'about_vacancy_pwa', 'job_contacts_pwa']
