/**
 * Keeps the place of the worker that Mindbox gives its customers for web pushes. Put theirs here: browsers that have
 * this one take it over at their next visit.
 */
export {}
