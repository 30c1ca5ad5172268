/*
 * Tests how the saves of several devices and players come together. Files are merged value by
 * value, either directly or after a trip through FolderProvider, which keeps one JSON file per
 * user id in a folder. A CloudSaveDataStore holds the file of the current user; after UserId
 * changes, LoadDataForCurrentUserIfNeeded has to run before Current belongs to the new one. A
 * second store on the same folder plays the part of a restart.
 */
using Zelk.Framework;
using Zelk.Services;

namespace Zelk.Tests.Framework;

public sealed class CloudSaveTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly FolderProvider _provider = new();

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// The age is in hours relative to ours, so 1 means that theirs is newer. Zero counts as not
    /// set: 0 against 7 gives 7 although 7 is older. With 5 against 9 the newer wins, and at equal
    /// age ours stays.
    /// </summary>
    [Theory]
    [InlineData(5, 0, 1, 5)]
    [InlineData(0, 7, -1, 7)]
    [InlineData(5, 9, 1, 9)]
    [InlineData(5, 9, -1, 5)]
    [InlineData(5, 9, 0, 5)]
    public void Of_two_values_the_one_that_was_set_counts_and_then_the_newer(
        int mine, int theirs, int theirAge, int merged)
    {
        var now = new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        var (here, there) = (new CloudSaveDataFile([], now), new CloudSaveDataFile([], now.AddHours(theirAge)));
        here.GetValue("a")!.Value = mine;
        there.GetValue("a")!.Value = theirs;
        there.GetLargeStringOrJson("stats")!.Value = "{}";
        here.GetDeviceSpecificValue("device")!.Value = 1;
        there.GetDeviceSpecificValue("device")!.Value = 2;
        // The other side is rebuilt from its bytes, so the merge sees what would really have
        // travelled. The device value must stay 1 whatever the ages are.
        here.MergeIn(new CloudSaveDataFile(there.Bytes, now.AddHours(theirAge)));
        Assert.Equal((merged, 1, "{}"),
            (here.GetValue("a")!.Value, here.GetDeviceSpecificValue("device")!.Value,
                here.GetLargeStringOrJson("stats")!.Value));
        // This text is cut off and newer than both, yet it must change nothing.
        here.MergeIn(new CloudSaveDataFile("{\"play"u8, now.AddHours(5)));
        Assert.Equal(merged, here.GetValue("a")!.Value);
    }

    [Fact]
    public void What_was_played_before_the_first_sign_in_goes_with_the_player()
    {
        var store = new CloudSaveDataStore(_provider, _host.DataFolder);
        store.Current.GetValue("a")!.Value = 4;
        // The 4 was set while nobody was signed in, and the first user to appear takes it over.
        // The next one, bob, starts from 0.
        _provider.UserId = "Ann 1";
        store.LoadDataForCurrentUserIfNeeded();
        Assert.Equal(("Ann 1", 4), (store.Current.UserId, store.Current.GetValue("a")!.Value));

        store.Current.GetValue("a")!.Value = 5;
        _provider.UserId = "bob";
        store.LoadDataForCurrentUserIfNeeded();
        Assert.Equal(0, store.Current.GetValue("a")!.Value);
        Assert.False(store.HasAttemptedToLoadCloudSave);

        // The last changes of the one who left are on disk, and a start without a network finds who was there last.
        _provider.UserId = null;
        Assert.Equal("bob", new CloudSaveDataStore(_provider, _host.DataFolder).Current.UserId);
        // No write was asked for after the 5 was set, so the change of user must have stored it.
        Assert.Equal(5, new CloudSaveDataStore(new FolderProvider { UserId = "Ann 1" }, _host.DataFolder).Current.GetValue("a")!.Value);
        // File names must not give away the user id, in whatever case it is written.
        Assert.DoesNotContain(Directory.GetFiles(_host.DataFolder), static path => path.Contains("ann", StringComparison.OrdinalIgnoreCase));
    }

    [Fact]
    public void Two_devices_share_a_save_through_a_folder()
    {
        _provider.UserId = "ann";
        var (here, there) = (Device("here"), Device("there"));
        here.Current.GetValue("a")!.Value = 3;
        here.Current.WriteToDiskIfDirty(force: true);
        Assert.True(here.Current.NeedsToUpload);
        _provider.Upload(here);
        _provider.Download(there);
        Assert.Equal(3, there.Current.GetValue("a")!.Value);

        // Both stores share the provider and thus the account, but each has a folder of its own,
        // as two devices would.
        CloudSaveDataStore Device(string name) => new(_provider, Path.Combine(_host.DataFolder, name));
    }

    /// <summary>Accounts whose server is a folder.</summary>
    private sealed class FolderProvider : EngineBaseProvider, IProvider
    {
        public string? UserId { get; set; }

        public int Priority => 2;
        public string? _serviceName { get; set; }
        public bool RequiresDataStore => false;
        public bool IsSignedIn => UserId != null;

        /// <summary>
        /// Worked out anew from UserId at each use, so a change of user changes the slot too.
        /// </summary>
        private string Slot => Path.Combine(Paths.Data, "server", UserId + ".json");

        public void Upload(CloudSaveDataStore store)
        {
            store.Current.NeedsToUpload = false;
            Directory.CreateDirectory(Path.GetDirectoryName(Slot)!);
            File.WriteAllBytes(Slot, store.Current.Bytes);
        }

        public void Download(CloudSaveDataStore store)
        {
            store.HasAttemptedToLoadCloudSave = true;
            // The write time of the slot serves as the age of the save, which decides between two
            // values that are both set.
            store.Current.MergeIn(new CloudSaveDataFile(File.ReadAllBytes(Slot), File.GetLastWriteTimeUtc(Slot)));
        }

        public override string? GetUserUID() => UserId;
        public bool InitService() => true;
        public void UpdateService() { }
        public void ShutdownService() { }
        public void Login(Action<PSMLoginResult>? callback) { }
        public void Logout() => UserId = null;
        public void SetDisplayName(string? displayName) { }
        public string? GetDisplayName() => UserId;
    }
}
