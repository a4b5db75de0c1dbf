namespace Gemvault.Gallery.Shows;
