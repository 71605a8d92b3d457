// Empties the storage before each test file, because all of them run in the same browser.
localStorage.clear()
sessionStorage.clear()
