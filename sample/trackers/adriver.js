// Being run is the whole event here: it leaves one record.
keep('loaded')
