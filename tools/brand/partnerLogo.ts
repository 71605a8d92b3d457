/** A placeholder for the partner's round logo: a V made of two leaves. */
export const partnerLogo = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 144 144">
  <circle cx="72" cy="72" r="72" fill="#14532d"/>
  <path d="M70 112C44 98 28 74 32 36c28 8 42 36 38 76z" fill="#bbf7d0"/>
  <path d="M74 112c-4-40 10-68 38-76 4 38-12 62-38 76z" fill="#4ade80"/>
</svg>`
