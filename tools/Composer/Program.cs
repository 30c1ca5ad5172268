using Composer;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

if (args is not ["render", .. var scores] || scores.Length == 0)
{
    Console.Error.WriteLine("composer render <score>...   plays scores into content/<guid>.ogg and writes down what sounds when");
    return 2;
}

foreach (var path in scores)
{
    var song = ScoreReader.Read(path);
    var sound = Mixer.Render(song);
    var home = Path.GetDirectoryName(Path.GetDirectoryName(Path.GetFullPath(path)))!;
    var output = Path.Combine(home, "..", "..", "content", song.Header["guid"] + ".ogg");
    Directory.CreateDirectory(Path.GetDirectoryName(output)!);
    OggFile.Write(output, sound, 0.5f, Noise.Seed(song.Header["guid"]));
    OnsetList.Write(Path.Combine(home, "onsets", Path.GetFileNameWithoutExtension(path) + ".json"), song);
    Console.WriteLine($"{song.Header["title"]}: {song.End:0.0} s, {Loudness.Measure(sound):0.0} LUFS, "
        + $"{20 * Log10(Loudness.TruePeak(sound)):0.0} dBTP, {new FileInfo(output).Length / 1024} KiB");
}
return 0;
