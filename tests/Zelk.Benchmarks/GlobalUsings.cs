global using System.Numerics;
global using BenchmarkDotNet.Attributes;
global using Brenko.Engine;
global using Brenko.Utility;
global using GameSystems.TrackPlayback;
global using Zelk.Framework;
