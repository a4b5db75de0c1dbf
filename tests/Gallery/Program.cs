using Gemvault.Gallery;
using SkiaSharp;

// Draws pieces of the gallery into artifacts/gallery:
//   dotnet run --project tests/Gallery -- [--size 540x960] [NAME ...]
var (width, height) = (1080, 1920);
var names = new List<string>();
for (int i = 0; i < args.Length; i++)
{
    if (args[i] != "--size") names.Add(args[i].ToLowerInvariant());
    else if (args[++i].Split('x') is [var w, var h]) (width, height) = (int.Parse(w), int.Parse(h));
}

var shows = Show.All.Where(show => names.Count == 0 || names.Exists(show.Name.Contains)).ToArray();
if (shows.Length == 0) Console.WriteLine($"No such piece. There are: {string.Join(", ", Show.All)}");
string folder = Path.Combine(Root(), "artifacts", "gallery");
Directory.CreateDirectory(folder);
using var studio = new Studio();
foreach (var show in shows)
{
    var (picture, complaints) = studio.Draw(show, width, height);
    string path = Path.Combine(folder, $"{show.Name}.png");
    using (var file = File.Create(path)) picture.Encode(file, SKEncodedImageFormat.Png, 100);
    picture.Dispose();
    Console.WriteLine(path);
    foreach (string complaint in complaints) Console.WriteLine($"  {complaint}");
}

static string Root()
{
    var folder = new DirectoryInfo(AppContext.BaseDirectory);
    while (folder.Parent is not null && !File.Exists(Path.Combine(folder.FullName, "Gemvault.slnx"))) folder = folder.Parent;
    return folder.FullName;
}
