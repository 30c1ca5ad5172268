using BenchmarkDotNet.Running;
using Zelk.Benchmarks.Playback;

// "endurance [seconds] [busy threads]" plays music under load instead.
if (args is ["endurance", .. var numbers])
    MusicEndurance.Run(
        numbers.Length > 0 ? int.Parse(numbers[0]) : 600,
        numbers.Length > 1 ? int.Parse(numbers[1]) : Environment.ProcessorCount);
else BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
