/*
 * Tests the save file on a real disk: what it writes, when it writes, and what it falls back on.
 * Reading happens in the constructor, so a new AllTypesSaveDataFile on the same path shows what a
 * restart would find. WriteToDiskIfDirty returns whether it wrote; unforced it keeps a pause
 * between writes, forced it does not. Each write moves the former text to the backup in Previous
 * Saves, which is used when the file itself cannot be read. The helper Write makes such states,
 * and two calls with 1 and 2 leave 2 in the file and 1 in the backup.
 */
using Zelk.Framework;
using Zelk.Services;

namespace Zelk.Tests.Framework;

public sealed class SaveFileTests : IDisposable
{
    private readonly TestHost _host = new();

    /// <summary>
    /// Hides System.IO.Path within this class, which is why the calls to that one are written out
    /// in full.
    /// </summary>
    private string Path => System.IO.Path.Combine(_host.DataFolder, "a", "player.sav");

    private string Backup => System.IO.Path.Combine(_host.DataFolder, "a", "Previous Saves", "player.sav");

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_file_holds_what_was_set_and_its_backup_what_was_before()
    {
        // A value that was not set reads as its default. Asking for it does not make the file
        // dirty, and neither does setting it to the 80 it already has, so there is nothing to
        // write.
        PlayerValueDefaults.IntDefaults["Volume"] = 80;
        var file = new AllTypesSaveDataFile(Path);
        Assert.Equal((80, false, false), (file.GetValue("Volume")!.Value, file.IsDirty, file.IsDataReady));
        Assert.Same(file.GetValue("Volume"), file.GetValue("Volume"));
        Assert.Null(file.GetValue(""));
        file.GetValue("Volume")!.Value = 80;
        Assert.False(file.WriteToDiskIfDirty(force: true));

        file.GetValue("Volume")!.Value = 7;
        file.GetStringValue("Name")!.Value = "ü\"\n";
        Assert.True(file.WriteToDiskIfDirty(force: true));
        // Nothing was on disk before the first write, so there is nothing to back up yet.
        Assert.False(File.Exists(Backup));
        // The whole text is compared, since files already on players' disks depend on it. Quotes
        // and line breaks are escaped, while the ü stays as it is.
        Assert.Equal(
            """{"playerValuesContainer":{"values":[{"key":"Volume","val":7}]},"device""" +
            """ValuesContainer":{"values":[]},"string""" +
            """ValuesContainer":{"values":[{"key":"Name","val":"ü\"\n"}]},"largeString""" +
            """ValuesContainer":{"values":[]}}""",
            File.ReadAllText(Path));

        var again = new AllTypesSaveDataFile(Path);
        Assert.Equal((7, "ü\"\n", file.FileHash), (again.GetValue("Volume")!.Value,
            again.GetStringValue("Name")!.Value, again.FileHash));
        again.GetValue("Volume")!.Value = 8;
        again.WriteToDiskIfDirty(force: true);
        // With the file gone the backup answers, and it holds the 7 from before the last change.
        File.Delete(Path);
        Assert.Equal(7, new AllTypesSaveDataFile(Path).GetValue("Volume")!.Value);
    }

    [Fact]
    public void Changes_of_a_second_go_to_disk_together()
    {
        var file = new AllTypesSaveDataFile(Path);
        file.GetValue("a")!.Value = 1;
        // An unforced write right after the change is put off. After a write, 60 steps are still
        // too few for the next one, and the step after them is enough.
        Assert.False(file.WriteToDiskIfDirty(force: false));
        _host.Step(60);
        Assert.True(file.WriteToDiskIfDirty(force: false));
        file.GetValue("a")!.Value = 2;
        _host.Step(60);
        Assert.False(file.WriteToDiskIfDirty(force: false));
        _host.Step();
        // The one before may still be on its way.
        Assert.True(SpinWait.SpinUntil(() => file.WriteToDiskIfDirty(force: false), 60_000));
        // Within this scope a value can be changed without making the file dirty, so the 3 alone
        // causes no write.
        using (ISaveDataFile.DisableMakeDirty.SetValue(true)) file.GetValue("a")!.Value = 3;
        Assert.False(file.IsDirty);

        // What is under way ends before the next write, which holds all.
        file.GetValue("a")!.Value = 4;
        Assert.True(file.WriteToDiskIfDirty(force: true));
        Assert.Equal(4, new AllTypesSaveDataFile(Path).GetValue("a")!.Value);
    }

    [Fact]
    public void A_save_says_what_was_true_at_one_moment_though_a_play_changes_its_values_meanwhile()
    {
        // So many values that writing them takes a while and the changes below can fall into it.
        const int Values = 3000;
        var file = new AllTypesSaveDataFile(Path);
        for (var i = 0; i < Values; i++) file.GetLargeStringOrJson($"song {i}")!.Value = "0";
        var moment = 0;
        for (var save = 1; save <= 20; save++)
        {
            _host.Step(61);
            ChangeAll();
            Assert.True(SpinWait.SpinUntil(() => file.WriteToDiskIfDirty(force: false), 60_000));
            // Noted before the next change, as this is the moment the file on disk must show.
            var written = $"{moment}";
            ChangeAll();
            // A new key also alters the list itself while it may still be being written; the file
            // must not contain it yet.
            file.GetValue($"new {save}")!.Value = save;
            // The write goes on in the background, and reading before its end would find the older
            // file.
            BaseSaveDataFile.WaitForWrites();
            var read = new AllTypesSaveDataFile(Path);
            Assert.All(Enumerable.Range(0, Values), i => Assert.Equal(written, read.GetLargeStringOrJson($"song {i}")!.Value));
            Assert.False(read.HasPlayerValueForKey($"new {save}"));
        }

        // Gives all values the same number, so a file that mixes two moments shows up as two
        // different numbers.
        void ChangeAll()
        {
            moment++;
            for (var i = 0; i < Values; i++) file.GetLargeStringOrJson($"song {i}")!.Value = $"{moment}";
        }
    }

    [Fact]
    public void What_could_not_be_written_is_tried_again()
    {
        _host.ExpectErrors();
        // A file where the folder should be makes each attempt fail until it is deleted below.
        File.WriteAllText(System.IO.Path.GetDirectoryName(Path)!, "a file in the folder's place");
        var file = new AllTypesSaveDataFile(Path);
        file.GetValue("a")!.Value = 1;
        Assert.False(file.WriteToDiskIfDirty(force: true));
        Assert.False(file.WriteToDiskIfDirty(force: true));
        // Two attempts have failed but one error is recorded. The file stays dirty, which is what
        // lets a later attempt write the value.
        Assert.Equal((true, 1), (file.IsDirty, _host.Errors.Count));
        File.Delete(System.IO.Path.GetDirectoryName(Path)!);
        Assert.True(file.WriteToDiskIfDirty(force: true));
        Assert.False(file.IsDirty);
    }

    [Fact]
    public void A_damaged_file_is_set_aside_and_the_good_backup_stays()
    {
        Write(Path, 1);
        Write(Path, 2);
        File.WriteAllText(Path, "{\"playerValuesContainer\":");
        var file = new AllTypesSaveDataFile(Path);
        Assert.Equal(1, file.GetValue("a")!.Value);

        file.GetValue("a")!.Value = 3;
        Assert.True(file.WriteToDiskIfDirty(force: true));
        Assert.Equal("{\"playerValuesContainer\":", File.ReadAllText(Path + ".damaged"));
        // The damaged text goes to the .damaged file and not into the backup, or the last good
        // state would be lost with this write.
        Assert.Equal(1, new AllTypesSaveDataFile(Backup).GetValue("a")!.Value);
        Assert.Equal(3, new AllTypesSaveDataFile(Path).GetValue("a")!.Value);
    }

    [Fact]
    public void Where_the_backup_is_damaged_too_both_are_kept()
    {
        Write(Path, 1);
        Write(Path, 2);
        File.WriteAllText(Path, "{1");
        File.WriteAllText(Backup, "{2");
        // Three writes in a row, as the later ones must not replace the texts set aside by the
        // first.
        for (var value = 3; value < 6; value++) Write(Path, value);
        Assert.Equal(("{1", "{2"), (File.ReadAllText(Path + ".damaged"), File.ReadAllText(Backup + ".damaged")));
        Assert.Equal(5, new AllTypesSaveDataFile(Path).GetValue("a")!.Value);
    }

    /// <summary>By a virus scanner, say.</summary>
    [Fact]
    public void A_file_that_is_held_for_a_moment_is_waited_for()
    {
        Write(Path, 1);
        Write(Path, 2);
        // Reading waits for the file: 2 is its own value, while the backup would have given 1. Nor
        // may a held file be taken for a damaged one, so nothing is set aside.
        using (new HeldFile(Path, milliseconds: 150)) Assert.Equal(2, new AllTypesSaveDataFile(Path).GetValue("a")!.Value);
        Write(Path, 3);
        Assert.Equal(3, new AllTypesSaveDataFile(Path).GetValue("a")!.Value);
        Assert.Empty(Directory.GetFiles(_host.DataFolder, "*.damaged*", SearchOption.AllDirectories));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_a_file_says_that_was_held_for_long_comes_in_when_it_is_free(bool hasBackup)
    {
        _host.ExpectErrors();
        // With a backup the game begins with its 1, without one with the default 0; the outcome
        // must be the same.
        if (hasBackup) Write(Path, 1);
        Write(Path, 2);
        AllTypesSaveDataFile file;
        using (new HeldFile(Path))
        {
            file = new AllTypesSaveDataFile(Path);
            Assert.Equal(hasBackup ? 1 : 0, file.GetValue("a")!.Value);
            // Changed before the real content is known. The refused write below keeps the file
            // from being overwritten with this half of the truth.
            file.GetValue("new")!.Value = 5;
            _host.Step(61);
            Assert.False(file.WriteToDiskIfDirty(force: false));
        }
        _host.Step(61);
        // Now that the file is free, its content is taken in first: a comes from disk as 2, and
        // the 5 set meanwhile stays.
        Assert.True(file.WriteToDiskIfDirty(force: false));
        file.WriteToDiskIfDirty(force: true);
        var again = new AllTypesSaveDataFile(Path);
        Assert.Equal((2, 5, "some text"), (again.GetValue("a")!.Value, again.GetValue("new")!.Value, again.GetStringValue("text")!.Value));
        // The backup holds the text that was in the held file, so that has not been lost either.
        Assert.Equal(2, new AllTypesSaveDataFile(Backup).GetValue("a")!.Value);
        Assert.Empty(Directory.GetFiles(_host.DataFolder, "*.damaged*", SearchOption.AllDirectories));
    }

    [Fact]
    public void A_place_that_is_held_for_a_moment_is_written_when_it_is_free()
    {
        // A folder in the place of the file blocks the write until the timer removes it after 150
        // ms, which the patience passed to Write has to outlast.
        Directory.CreateDirectory(Path);
        using var freeing = new Timer(_ => Directory.Delete(Path), null, 150, Timeout.Infinite);
        SafeFile.Write(Path, "new", Backup, SafeFile.WritePatience);
        Assert.Equal("new", File.ReadAllText(Path));
    }

    /// <summary>Another program held the file until the game had ended, or the game was killed before the new text took its place.</summary>
    [Theory]
    [InlineData("3", 0, 3)]
    [InlineData("3", -1, 2)]
    [InlineData("cut off", 0, 2)]
    public void What_was_written_last_counts_though_it_never_took_its_place(string text, int ageInHours, int expected)
    {
        Write(Path, 1);
        Write(Path, 2);
        // The new text is written under this name before it takes the place of the file. The test
        // leaves it behind complete with a 3, or cut short by nine characters.
        var unfinished = Path + ".tmp";
        File.WriteAllText(unfinished, text == "3" ? File.ReadAllText(Path).Replace("\"val\":2", "\"val\":3") : File.ReadAllText(Path)[..^9]);
        // At equal age the unfinished file counts, while one that is an hour older is out of date
        // and ignored.
        File.SetLastWriteTimeUtc(unfinished, File.GetLastWriteTimeUtc(Path).AddHours(ageInHours));
        var file = new AllTypesSaveDataFile(Path);
        // Taking over the 3 makes the file dirty, since its proper place still holds the 2.
        Assert.Equal((expected, expected == 3), (file.GetValue("a")!.Value, file.IsDirty));

        file.WriteToDiskIfDirty(force: true);
        // Saving the 3 moves the 2 into the backup. Where 2 was kept nothing is dirty, so nothing
        // is written and the backup stays at 1.
        Assert.Equal((expected, expected - 1), (new AllTypesSaveDataFile(Path).GetValue("a")!.Value, new AllTypesSaveDataFile(Backup).GetValue("a")!.Value));
    }

    [Fact]
    public void A_save_too_large_to_be_one_is_not_read()
    {
        Write(Path, 1);
        Write(Path, 2);
        // Stretches the file to 200 << 20 = 209,715,200 bytes; the 1 then comes from the backup.
        using (var stream = File.OpenWrite(Path)) stream.SetLength(200 << 20);
        Assert.Equal(1, new AllTypesSaveDataFile(Path).GetValue("a")!.Value);
    }

    [Fact]
    public void What_a_later_version_wrote_stays_and_what_does_not_fit_costs_only_itself()
    {
        // Names with half a character are short, or long enough to be looked at for one of ours.
        const string Later = ",\"laterContainer\":{\"values\":[{\"key\":\"\u00fc\",\"val\":1.50}]},\"x\":[ ],\"\\ud800\":1,\"\\ud800 and so many letters\":2,\"\u00fc\":3";
        // The spelling is odd on purpose: 1.50 and the blank in the brackets would change if the
        // unknown parts were parsed and written anew, and the text is compared exactly.
        Write(Path, 1);
        var text = File.ReadAllText(Path);
        // The same stands in a list that this version does not know.
        text = text.Replace("{\"values\":[{\"key\":\"a\"", "{\"more\":[{\"key\":\"big\",\"val\":99999999999}],\"values\":[{\"key\":\"big\",\"val\":99999999999},{\"key\":\"a\"");
        // Cuts off the closing brace to append the unknown parts inside the outermost object.
        File.WriteAllText(Path, text[..^1] + Later + "}");
        var file = new AllTypesSaveDataFile(Path);
        // The number for big does not fit an int, so it reads as 0, while a and the text beside it
        // are unharmed.
        Assert.Equal((1, 0, "some text"), (file.GetValue("a")!.Value, file.GetValue("big")!.Value, file.GetStringValue("text")!.Value));

        Write(Path, 7);
        Assert.EndsWith(Later + "}", File.ReadAllText(Path));
        file = new AllTypesSaveDataFile(Path);
        Assert.Equal((7, 0), (file.GetValue("a")!.Value, file.GetValue("big")!.Value));

        // It stays until this version has a value of its own.
        file.GetValue("a")!.Value = 8;
        file.WriteToDiskIfDirty(force: true);
        // The entry that did not fit is written back as it was and keeps its place before a.
        Assert.Contains("[{\"key\":\"big\",\"val\":99999999999},{\"key\":\"a\",\"val\":8}", File.ReadAllText(Path));
        file.GetValue("big")!.Value = 3;
        file.WriteToDiskIfDirty(force: true);
        // Looks through the whole text, so the number must be gone from the list under "more" as
        // well.
        Assert.DoesNotContain("99999999999", File.ReadAllText(Path));
        Assert.Equal(3, new AllTypesSaveDataFile(Path).GetValue("big")!.Value);
    }

    [Fact]
    public void A_thousand_ways_to_damage_a_file_cost_at_most_that_file()
    {
        Write(Path, 1);
        Write(Path, 2);
        var good = File.ReadAllBytes(Path);
        // A fixed seed gives the same damage in each run, so a failure can be repeated.
        var random = new Random(5);
        var unreadable = 0;
        for (var i = 0; i < 1000; i++)
        {
            var damaged = Damage(good, random, i);
            File.WriteAllBytes(Path, damaged);
            var file = new AllTypesSaveDataFile(Path);
            Assert.True(file.IsDataReady);
            // Makes the file dirty, so that the forced write below has something to do.
            file.GetValue("next")!.Value = 1;
            Assert.NotNull(file.GetStringValue("text"));
            // A value of 1 shows that the backup was used. Every twentieth file is followed
            // further, and as 20 is a multiple of 4, these are the ones cut short.
            if (i % 20 != 0 || file.GetValue("a")!.Value != 1) continue;

            unreadable++;
            Assert.True(file.WriteToDiskIfDirty(force: true));
            // Exactly one file may lie aside, with the damaged bytes unchanged. It is deleted so
            // that the next round can count again.
            var aside = Assert.Single(Directory.GetFiles(System.IO.Path.GetDirectoryName(Path)!, "*.damaged*"));
            Assert.Equal(damaged, File.ReadAllBytes(aside));
            File.Delete(aside);
        }
        // 1000 / 20 = 50 files can get here at most. The lower bound makes sure that the checks
        // above have really run.
        Assert.InRange(unreadable, 10, 50);
    }

    [Fact]
    public void A_title_never_leads_out_of_the_folder()
    {
        Write(Path, 1);
        Write(Path, 2);
        var file = new AllTypesSaveDataFile(Path);
        // Both slashes and the leading dot become underscores, so the seven characters stay seven
        // and no step leads upwards.
        Assert.Equal("_._.._x", file.Rename("../../x"));
        Assert.Equal(System.IO.Path.GetDirectoryName(Path), System.IO.Path.GetDirectoryName(file.FilePath));
        // The backup has to move along with the new name.
        Assert.True(File.Exists(file.BackupFilePath));
        // Puts a file back under the old name, so that "player" is taken when it is asked for
        // below.
        Write(Path, 1);
        // Names that Windows keeps for devices get an underscore, even with an ending or a
        // trailing space. Console and Nullify merely begin like one and stay.
        Assert.Equal(["_Con", "_aux.1", "_LPT1", "Console", "Nullify"], new[] { "Con", "aux.1", "LPT1 ", "Console", "Nullify" }.Select(file.Rename));
        Assert.Equal("player_0", file.Rename("player"));
        // Its own present name is not taken for a clash, or the number would grow with each
        // renaming.
        Assert.Equal("player_0", file.Rename("player_0"));
        // A blank title gives no name at all, and null says so.
        Assert.Null(file.Rename(" "));
        // Disks take 255 bytes.
        Assert.StartsWith("曲曲曲", file.Rename(new string('曲', 300)));
        Assert.True(file.WriteToDiskIfDirty(force: true) || !file.IsDirty);
    }

    [Fact]
    public void A_copy_that_another_file_of_the_name_has_left_is_not_taken_for_this_ones()
    {
        Write(Path, 1);
        var file = new AllTypesSaveDataFile(Path);
        // This is where the renamed file would keep its own autosave. The path must match, yet the
        // copy found there belongs to another save and may not be offered.
        var left = System.IO.Path.Combine(System.IO.Path.GetDirectoryName(Path)!, "Autosave", "other.sav");
        SafeFile.Write(left, "{}");
        Assert.Equal("other", file.Rename("other"));
        Assert.Equal(left, file.AutoSaveFilePath);
        Assert.False(file.HasAutosave());
    }

    /// <summary>
    /// Opens the file anew each time, so existing content is read first and lands in the backup
    /// when the value changes. A call with the value already stored writes nothing.
    /// </summary>
    private static void Write(string path, int value)
    {
        var file = new AllTypesSaveDataFile(path);
        file.GetValue("a")!.Value = value;
        file.GetStringValue("text")!.Value = "some text";
        file.WriteToDiskIfDirty(force: true);
    }

    /// <summary>
    /// Picks the kind of damage by i: remainder 0 cuts the file short by at least one byte, 1 swaps
    /// a piece of the text for an unfitting value, and 2 and 3 flip bits.
    /// </summary>
    private static byte[] Damage(byte[] good, Random random, int i)
    {
        if (i % 4 == 0) return good[..random.Next(good.Length)];
        var text = System.Text.Encoding.UTF8.GetString(good);
        if (i % 4 == 1)
        {
            string[] values = ["null", "1e999", "99999999999999999999", "[]", "{}", "\"\"", "true", "-", "1.5"];
            // Half of the time each "2" is replaced, otherwise the key "a" or the opening
            // brackets, a quarter each.
            return System.Text.Encoding.UTF8.GetBytes(text.Replace(
                random.Next(2) == 0 ? "2" : random.Next(2) == 0 ? "\"a\"" : "[", values[random.Next(values.Length)]));
        }
        var bytes = (byte[])good.Clone();
        // One to three flips of a single bit. Two may hit the same bit and cancel out, so the
        // result can equal the good file. The clone keeps the good bytes for the next round.
        for (var n = random.Next(1, 4); n > 0; n--) bytes[random.Next(bytes.Length)] ^= (byte)(1 << random.Next(8));
        return bytes;
    }
}
