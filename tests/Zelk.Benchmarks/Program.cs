using BenchmarkDotNet.Running;
using Zelk.Benchmarks.Framework;
using Zelk.Benchmarks.Playback;

// "endurance [seconds] [busy threads]" plays music under load instead.
if (args is ["endurance", .. var numbers])
    MusicEndurance.Run(
        numbers.Length > 0 ? int.Parse(numbers[0]) : 600,
        numbers.Length > 1 ? int.Parse(numbers[1]) : Environment.ProcessorCount);
// "kills [count]" kills a process while it saves, and looks what is left.
else if (args is ["kills", .. var count]) return SaveKills.Run(count.Length > 0 ? int.Parse(count[0]) : 300);
// "evening [songs] [undrawn]" prints how much memory the game takes from song to song, and its longest frames.
else if (args is ["evening", .. var evening]) Evening.Run(evening.Length > 0 ? int.Parse(evening[0]) : 5, isDrawn: evening.Length < 2);
else if (args is ["save", var folder]) SaveKills.SaveForEver(folder);
else BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
return 0;
