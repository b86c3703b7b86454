/**
 * A placeholder for the worker that Mindbox gives its customers for web pushes. Put theirs here: browsers that have
 * this one replace it at their next visit.
 */
export {}
