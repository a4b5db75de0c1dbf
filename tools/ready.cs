#!/usr/bin/env dotnet
#:package Svg.Skia
#:package SkiaSharp
#:package SkiaSharp.NativeAssets.Linux.NoDependencies
#:property PublishAot=false

// Pre-renders SVG files to PNG files beside them, for pictures that must appear without delay:
//   dotnet run tools/ready.cs -- assets/art/levels/loading.svg
using SkiaSharp;
using Svg.Skia;

foreach (string file in args)
{
    using var svg = new SKSvg();
    var picture = svg.Load(file) ?? throw new InvalidDataException($"{file} has nothing to draw.");
    using var bitmap = new SKBitmap(new SKImageInfo((int)picture.CullRect.Width, (int)picture.CullRect.Height));
    using var canvas = new SKCanvas(bitmap);
    canvas.DrawPicture(picture);
    using var output = File.Create(Path.ChangeExtension(file, "png"));
    bitmap.Encode(output, SKEncodedImageFormat.Png, 100);
    Console.WriteLine($"{output.Name}: {output.Length / 1024} KB");
}
