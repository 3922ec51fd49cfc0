global using System.Numerics;
global using Engine;
global using SkiaSharp;
global using static Vandrix.ContentTool.Geometry;
