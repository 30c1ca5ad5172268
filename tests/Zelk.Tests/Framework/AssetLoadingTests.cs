/*
 * Checks how assets are requested, shared and let go. A test holds an asset through a handle from
 * AssetLoadingSystem or through an AssetScope, and Step then carries out what was asked for. Told
 * is the asset that notes what happens to it, so tests can tell a second load from a shared one.
 * Other tests cover failures, whole folders, the equality of references and the remapping of old
 * names.
 */
using Zelk.Framework;

namespace Zelk.Tests.Framework;

public sealed class AssetLoadingTests : IDisposable
{
    private const string Guid = "00000000000000000000000000000a01";

    private readonly TestHost _host = new();
    private readonly AssetLoadingSystem _system = new();
    private readonly Told _asset = new();

    public AssetLoadingTests()
    {
        // Reading happens within the step, so that a test knows when an asset has arrived.
        ContentStore.ReadsInBackground = false;
        // The same object is handed out at each load, so its counter would show a second one.
        ContentStore.AddAsset("t_test", "asset", Guid, () => _asset);
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void An_asset_is_shared_and_goes_with_its_last_holder()
    {
        var reference = new AssetReference<Told> { m_guid = Guid };
        IAssetHandle? first = null, second = null;
        Assert.True(_system.ChangeHandle(ref first, reference));
        // Another reference to the same asset changes nothing for the handle, and the answer says
        // so.
        Assert.False(_system.ChangeHandle(ref first, new AssetReference<Told>(reference)));
        _system.ChangeHandle(ref second, reference);
        Assert.Same(first, second);
        // Asking alone loads nothing; that waits for the step.
        Assert.Equal((false, false), (reference.IsLoaded, reference.IsDoneLoading));

        Step();
        Assert.Same(_asset, reference.Asset);
        Assert.True(_asset.HasHandleLoaded);

        _system.ChangeHandle(ref first, null);
        // Let go and taken again within a frame: nothing is loaded twice.
        _system.ChangeHandle(ref second, null);
        // The asset had no holder for a moment, but unloading too waits for the step, so it is
        // kept and its count stays 1.
        _system.ChangeHandle(ref first, reference);
        Step();
        Assert.Equal((1, true), (_asset.Loads, reference.IsLoaded));

        _system.ChangeHandle(ref first, null);
        Step();
        Assert.Equal((false, false), (reference.HasRequestedHandle, _asset.HasHandleLoaded));
    }

    [Fact]
    public void Who_lets_go_while_it_loads_leaves_nothing_behind()
    {
        var reference = new AssetReference<Told> { m_guid = Guid };
        var scope = new AssetScope();
        scope.ChangeReference(reference);
        scope.ChangeReference(null);
        Step();
        // The load that was asked for still took place, as the count shows, but with no holder
        // left the asset is unloaded again.
        Assert.Equal((1, false, false), (_asset.Loads, _asset.HasHandleLoaded, reference.HasRequestedHandle));
    }

    [Fact]
    public void What_is_not_there_fails_at_once_and_for_good()
    {
        var reference = new AssetReference<Told> { m_guid = "gone" };
        var scopes = new AssetScopeGroup();
        scopes.ChangeReferences([reference]);
        // No step is needed for the failure. A reference that failed counts as done, so that
        // nobody waits for it, but not as loaded.
        Assert.Equal((true, true, false), (reference.HasError, reference.IsDoneLoading, scopes.AreAllLoaded));
        Assert.Null(new AssetReferenceGetter<Told, AssetReference<Told>>(reference).Asset);
    }

    [Theory]
    [InlineData("t_some", false)]
    [InlineData("g_all", true)]
    [InlineData("all", true)]
    public void The_name_of_a_folder_says_whether_it_is_loaded_whole(string folder, bool isWhole)
    {
        var other = new Told();
        ContentStore.AddAsset(folder, "one", "01", static () => new Told());
        ContentStore.AddAsset(folder, "other", "02", () => other);
        new AssetScope().ChangeReference(new AssetReference<Told> { m_guid = "01" });
        _host.Step(2);
        // Nobody asks for the second asset. If it is loaded, it came along with the first because
        // of the name of their folder.
        Assert.Equal(isWhole, ContentStore.Find("02")!.Loaded == other);
    }

    [Fact]
    public void What_players_must_not_get_is_not_loaded()
    {
        // The asset is registered like the others, so it is the name of its folder that makes the
        // handle report it as not found.
        ContentStore.AddAsset("t_Do_Not_Release_yet", "late", "03", static () => new Told());
        IAssetHandle? handle = null;
        _system.ChangeHandle(ref handle, new AssetReference<Told> { m_guid = "03" });
        Assert.Equal(HandleFailState.AssetNotFound, ((AssetHandle<Told>)handle!).FailState);
    }

    [Fact]
    public void References_to_one_asset_are_equal_whatever_their_kind()
    {
        var typed = new AssetReference<Told> { m_guid = Guid };
        var plain = new AssetReference { m_guid = Guid };
        Assert.True(AssetReference.Equals(typed, plain));
        // The keys take in the kind of reference, so they differ even where Equals finds the same
        // asset.
        Assert.NotEqual(typed.GetReferenceKey(), plain.GetReferenceKey());
        Assert.Equal(("t_test", "asset"), (plain.Bundle, plain.AssetName));

        var custom = new AssetReference { bundle = AssetReference.CustomBundleName, assetName = "a" };
        // A custom reference has no guid to be compared by, and it does not even equal its own
        // copy.
        Assert.False(AssetReference.Equals(custom, new AssetReference(custom)));
        Assert.Equal(("", "a"), (custom.Guid, custom.assetName));
    }

    [Fact]
    public void An_old_name_leads_to_the_asset_that_took_its_place()
    {
        new AssetBundleSystem().InitSettings(new AssetBundleSystemSettings
        {
            assetReferenceRemappingList =
            [
                Map("A", "a", "1"),
                Map("", "b", "2"),
            ],
        });
        // The entry for b holds under both A and B, while the one for a holds only under A. The
        // last two names lead nowhere and give empty guids, which leaves the two spaces at the
        // end.
        Assert.Equal("1 2 2  ", string.Join(' ', new[] { ("A", "a"), ("A", "b"), ("B", "b"), ("", "a"), ("B", "a") }
            .Select(static old => new AssetReference { bundle = old.Item1, assetName = old.Item2 }.Guid)));
    }

    private static AssetBundleSystemSettings.AssetReferenceRemapping Map(string bundle, string name, string guid) => new()
    {
        originalAssetReferenceBundle = bundle,
        originalAssetReferenceAssetName = name,
        newAssetReference = new AssetReference { m_guid = guid },
    };

    /// <summary>
    /// The host goes first, and the system then acts on what that frame has brought.
    /// </summary>
    private void Step()
    {
        _host.Step();
        _system.Update();
    }

    private sealed class Told : DataAsset, IAssetFromReference
    {
        /// <summary>
        /// Counts up with each load and not down when the asset is let go, so 1 at the end of a
        /// test means that it was not loaded again.
        /// </summary>
        public int Loads { get; private set; }

        public bool HasHandleLoaded { get; set; }

        public IMultiAssetSaveFile? CustomFile { get; set; }

        public void OnHandleLoaded() => Loads++;

        public void OnHandleUnloaded()
        {
        }
    }
}
