/** The content blocks of the page about jobs: introduction, vacancies, contacts. */
export const jobBlocks = ['job_top_pwa', 'about_vacancy_pwa', 'job_contacts_pwa']
