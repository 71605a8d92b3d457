// Test files run one after another in the same browser. Each begins with empty storage, like a first visit.
localStorage.clear()
sessionStorage.clear()
