// Leaves one fixed record as soon as it runs, nothing later.
keep('loaded')
