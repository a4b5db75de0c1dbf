/*
 * Reads the arguments, picks the shows and writes one PNG for each into artifacts/gallery below
 * the repository's root. With --levels it draws a single contact sheet and leaves the chosen shows
 * undrawn. A Studio does the drawing, and Save stores each picture, disposes of it and prints its
 * path and problems.
 */
using Gemvault.Gallery;
using SkiaSharp;

// Draws the gallery's shows into artifacts/gallery:
//   dotnet run --project tests/Gallery -- [--size 540x960] [--film 20x3] [--skip 60] [--language de] [NAME ...]
// --film overrides the show's frame count and steps between frames; --skip runs that many steps first.
// --levels 41-60 draws these levels side by side instead.
var (width, height) = (1080, 1920);
FilmAttribute? film = null;
int skip = 0;
string language = "en";
string? levels = null;
var names = new List<string>();
// An option takes the next argument by advancing i itself, so an option at the very end without a
// value throws. Anything else counts as a name, in lower case because Show.Name is.
for (int i = 0; i < args.Length; i++)
{
    if (args[i] == "--size")
        (width, height) = Pair(args[++i]);
    else if (args[i] == "--film")
        film = Film(Pair(args[++i]));
    else if (args[i] == "--skip")
        skip = int.Parse(args[++i]);
    else if (args[i] == "--language")
        language = args[++i];
    else if (args[i] == "--levels")
        levels = args[++i];
    else
        names.Add(args[i].ToLowerInvariant());
}

// Several names can match the same show, and Distinct keeps it from being drawn twice.
var shows = (names.Count == 0 ? Show.All : names.SelectMany(Show.Named).Distinct()).ToArray();
if (shows.Length == 0)
    Console.WriteLine($"No such show. There are: {string.Join(", ", Show.All)}");
string folder = Path.Combine(Root(), "artifacts", "gallery");
Directory.CreateDirectory(folder);
using var studio = new Studio();
if (levels is not null)
    Save($"levels-{levels}", ContactSheet.Draw(studio, levels), []);
else
    foreach (var show in shows)
    {
        var (picture, problems) = studio.Draw(show, width, height, film, skip, language);
        Save(show.Name, picture, problems);
    }

void Save(string name, SKBitmap picture, IEnumerable<string> problems)
{
    string path = Path.Combine(folder, $"{name}.png");
    using (var file = File.Create(path))
        picture.Encode(file, SKEncodedImageFormat.Png, 100);
    picture.Dispose();
    Console.WriteLine(path);
    foreach (string problem in problems)
        Console.WriteLine($"  {problem}");
}

static (int, int) Pair(string text) =>
    text.Split('x') is [var first, var second] ? (int.Parse(first), int.Parse(second)) : throw new ArgumentException(text);

static FilmAttribute Film((int Frames, int Every) cut) => new(cut.Frames, cut.Every);

// Climbs from the program's own folder to the one holding Gemvault.slnx, so the working directory
// does not matter. If none has it, the topmost folder is returned.
static string Root()
{
    var folder = new DirectoryInfo(AppContext.BaseDirectory);
    while (folder.Parent is not null && !File.Exists(Path.Combine(folder.FullName, "Gemvault.slnx")))
        folder = folder.Parent;
    return folder.FullName;
}
