using Gemvault.Benchmarks;
using Gemvault.Gallery;

// Prints all benchmarks: dotnet run -c Release --project tools/Benchmarks
Steps.MeasureAll();
BusyLevels.MeasureAll();
using (var studio = new Studio())
{
    Frames.MeasureAll(studio);
    Blasts.MeasureAll(studio);
    Lists.Measure(studio);
}
Start.Measure();
