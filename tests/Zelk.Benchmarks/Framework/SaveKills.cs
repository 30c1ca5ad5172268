using System.Diagnostics;
using Zelk.Framework;

namespace Zelk.Benchmarks.Framework;

/// <summary>
/// Kills a process again and again while it saves, and looks what the next start finds: it must be the last complete
/// save that was reported, or a later one.
/// </summary>
internal static class SaveKills
{
    private const int Values = 3000;
    private const string FileName = "player.sav";

    public static int Run(int kills)
    {
        var folder = Directory.CreateTempSubdirectory("zelk-kills-").FullName;
        var random = new Random(1);
        int lost = 0, leftovers = 0, unreported = 0, fromBackup = 0, last = 0;
        for (var i = 0; i < kills; i++)
        {
            var reported = SaveUntilKilled(folder, TimeSpan.FromMilliseconds(random.Next(1, 60)), last);
            if (File.Exists(Path.Combine(folder, FileName + ".tmp"))) leftovers++;
            if (!File.Exists(Path.Combine(folder, FileName))) fromBackup++;
            var found = Read(folder);
            if (found < reported) lost++;
            if (found > reported) unreported++;
            last = found;
        }
        Directory.Delete(folder, recursive: true);
        Console.WriteLine($"{kills} kills, {last} saves: {lost} lost data, {leftovers} left a temporary file, " +
            $"{unreported} hit between a save and its report, {fromBackup} needed the backup.");
        return lost == 0 && leftovers > 0 ? 0 : 1;
    }

    /// <summary>
    /// What the killed process does: every value of a save carries its number, which is then reported.
    /// </summary>
    public static void SaveForEver(string folder)
    {
        Clock.Use(static () => 0.0);
        var file = new AllTypesSaveDataFile(Path.Combine(folder, FileName));
        for (var number = file.GetValue("0")!.Value + 1; ; number++)
        {
            for (var i = 0; i < Values; i++) file.GetValue(i.ToString())!.Value = number;
            if (file.WriteToDiskIfDirty(force: true)) Console.WriteLine(number);
        }
    }

    private static int SaveUntilKilled(string folder, TimeSpan after, int last)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, ["save", folder]) { RedirectStandardOutput = true };
        using var saver = Process.Start(start)!;
        // It counts from its first save on: before that there is nothing to interrupt.
        if (int.TryParse(saver.StandardOutput.ReadLine(), out var first)) last = first;
        Thread.Sleep(after);
        saver.Kill();
        while (saver.StandardOutput.ReadLine() is { } line)
            if (int.TryParse(line, out var number) && number > last) last = number;
        saver.WaitForExit();
        return last;
    }

    /// <summary>The number of the save; -1 when the values are of several.</summary>
    private static int Read(string folder)
    {
        var file = new AllTypesSaveDataFile(Path.Combine(folder, FileName));
        var number = file.GetValue("0")!.Value;
        return file.AllPlayerValues.Count() == Values && file.AllPlayerValues.All(value => value.Value == number)
            ? number
            : -1;
    }
}
