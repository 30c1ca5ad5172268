/*
 * Checks that two ground settings sharing one sky texture keep its painted pixels until both are
 * let go, and that the painter runs again on the next use. Use takes or drops a handle, steps
 * until loading settles, then asks for unused pictures to be given up.
 */
using Zelk.Backgrounds;
using Zelk.Framework;
using Zelk.Tests.Chart;

namespace Zelk.Tests.Backgrounds;

public class UnusedPictureTests
{
    [Fact]
    public void Pictures_of_a_world_go_with_the_last_colouring_that_shows_them_and_come_back()
    {
        using var host = new TestHost();
        var paintings = 0;
        var sky = new Texture(1, 1);
        sky.SetPixels(() =>
        {
            Interlocked.Increment(ref paintings);
            return new[] { new Color32(1, 2, 3, 4) };
        });
        var references = new[] { "day", "night" }.Select(name =>
            TestSongs.ReferLate<FacetedGroundSettingsAssetReference>(new FacetedGroundSettings { Name = name, skyboxTexture = sky })).ToArray();
        var handles = new FacetedGroundSettingsAssetHandle?[2];
        var assets = new AssetLoadingSystem();

        Use(0, true);
        Use(1, true);
        Use(0, false);
        // Setting 1 still shows the sky, so the count stays 1; after both are dropped, the next
        // use paints again and makes it 2.
        Assert.Equal((new Color32(1, 2, 3, 4), 1), (sky.GetPixels()[0], paintings));
        Use(1, false);
        Assert.Equal(1, paintings);
        Use(0, true);
        Assert.Equal((new Color32(1, 2, 3, 4), 2), (sky.GetPixels()[0], paintings));

        void Use(int one, bool isUsed)
        {
            assets.ChangeHandle(ref handles[one], isUsed ? references[one] : null);
            host.StepWhileLoading(() =>
            {
                assets.Update();
                // A dropped handle is null, which counts as settled and ends the wait.
                return handles[one]?.IsLoaded != false;
            });
            FacetedGroundSettingsAssetHandle.GiveUpUnusedPictures();
        }
    }
}
