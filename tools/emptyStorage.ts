// Test files follow one another in the same browser. Each begins with empty storage, as a first visit does.
localStorage.clear()
sessionStorage.clear()
