/*
 * Checks that preferences outlive a run and survive trouble with their file. Values are set
 * through the static Preferences and reach the disk either by stepping the host or by a call to
 * Save. StartAgain then clears the static state but keeps the data folder, so whatever a test
 * reads afterwards has to come from the file. A test that left it out would merely read back what
 * is still in memory.
 */
namespace Zelk.Tests.Engine;

public sealed class PreferencesTests : IDisposable
{
    private TestHost _host = new();

    public void Dispose() => _host.Dispose();

    private static string StoredFile => Path.Combine(Paths.Data, "preferences.json");

    /// <summary>A new run of the program on the same data.</summary>
    private static void StartAgain()
    {
        // The folder is read before the reset and put back after it, so that the new run looks for
        // its file in the same place.
        var folder = Paths.Data;
        StaticState.ResetAll();
        Paths.Data = folder;
    }

    [Fact]
    public void Values_survive_the_run()
    {
        Preferences.Set("int", -3);
        Preferences.Set("float", 0.1f);
        Preferences.Set("text", "ä\n");
        _host.Step();
        Assert.False(File.Exists(StoredFile));
        _host.Step(1, seconds: 1.1);
        Preferences.Set("late", 1);
        Preferences.Save();

        StartAgain();
        Assert.Equal((-3, 0.1f, "ä\n", 1),
            (Preferences.GetInt("int"), Preferences.GetFloat("float"), Preferences.GetString("text"), Preferences.GetInt("late")));
        // A value stored as text is not converted: asked for as a number it gives the default,
        // here 7.
        Assert.Equal(7, Preferences.GetInt("text", 7));
        Preferences.DeleteAll();
        Preferences.Save();

        StartAgain();
        Assert.False(Preferences.Has("int"));
    }

    [Fact]
    public void What_could_not_be_written_is_tried_again_until_it_can()
    {
        _host.ExpectErrors();
        // A folder of the same name stands where the file should go, so writing fails.
        Directory.CreateDirectory(StoredFile);
        Preferences.Set("a", 1);
        // These steps cover 4.5 seconds with the obstacle in place, yet a single error may be
        // reported, however often the writing is tried.
        _host.Step(5, seconds: 0.9);
        Assert.Single(_host.Errors);
        Directory.Delete(StoredFile);
        // Nobody calls Save here, so the value can reach the disk only by the retry that runs
        // while the host steps.
        _host.Step(3, seconds: 0.9);
        StartAgain();
        Assert.Equal(1, Preferences.GetInt("a"));
    }

    [Theory]
    [InlineData(150)]
    [InlineData(Timeout.Infinite)]
    public void A_file_that_another_program_holds_keeps_its_values(int milliseconds)
    {
        _host.ExpectErrors();
        Preferences.Set("a", 1);
        Preferences.Save();
        StartAgain();
        // This is the first use of the preferences after the restart, so it meets the held file.
        // Taking that for an empty or damaged file would lose "a" at the next Save.
        using (new HeldFile(StoredFile, milliseconds)) Preferences.Set("b", 2);
        Preferences.Save();
        StartAgain();
        Assert.Equal((1, 2), (Preferences.GetInt("a"), Preferences.GetInt("b")));
        Assert.False(File.Exists(StoredFile + ".damaged"));
    }

    [Fact]
    public void A_damaged_file_is_kept_beside_the_new_one()
    {
        _host.ExpectErrors();
        File.WriteAllText(StoredFile, "{\"a\":");
        Preferences.Set("b", 1);
        Preferences.Save();
        Assert.Equal("{\"a\":", File.ReadAllText(StoredFile + ".damaged"));
        StartAgain();
        Assert.Equal(1, Preferences.GetInt("b"));
    }
}
