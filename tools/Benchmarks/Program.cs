using Gemvault.Benchmarks;

// What the game costs: dotnet run -c Release --project tools/Benchmarks
Steps.MeasureAll();
Frames.MeasureAll();
Start.Measure();
