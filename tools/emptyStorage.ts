// Each test file begins with empty storage, like a first visit, although all of them run in the same browser.
localStorage.clear()
sessionStorage.clear()
