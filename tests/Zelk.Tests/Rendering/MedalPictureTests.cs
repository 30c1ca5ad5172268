/*
 * Draws eighteen medal displays in three rows of six and measures how much of each is lit. The
 * first twelve hold medals and must be mostly filled; the last six hold none and must show only a
 * thin outline. MedalAt chooses the value for each place, and the same index gives the place on
 * the canvas and the square measured in the picture, so the two formulas must be changed together.
 */
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Scenes;
using Zelk.UI;

namespace Zelk.Tests.Rendering;

/// <summary>Medals as the results show them. The picture lies in "pictures" beside the tests.</summary>
public class MedalPictureTests
{
    private const int Columns = 6, Medals = 12, All = 18;

    [Fact]
    public void A_medal_is_cut_from_metal_and_its_place_is_outlined_before()
    {
        using var host = new TestHost();
        Window.OpenOffscreen(new Int2(1280, 720));
        GameLook.Load();
        BuildSettingsAsset.SetInstance(ContentStore.Load<SceneObject>("settings", "BuildSettings")!.Get<BuildSettingsAsset>()!);
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Background = new Color(0.03f, 0.02f, 0.09f);
        var canvas = Compose.Canvas("Medals", camera);
        for (var i = 0; i < All; i++)
        {
            // The division is of whole numbers and gives the row. Medal 7 is in column 1 of row 1:
            // x = -1.5 * 135 = -202.5 and y = 0.
            var place = canvas.Box("Medal", 120f, 120f, (i % Columns - 2.5f) * 135f, (1f - i / Columns) * 145f);
            Scenes.Medals.Add(place, 120f);
            var medal = place.Get<MedalDisplay>()!;
            medal.manualSetup = true;
            medal.Setup(MedalAt(i));
        }
        host.Step(3);
        var picture = new Picture().Save("medals");
        for (var i = 0; i < All; i++)
        {
            // One canvas unit is 1.5 pixels here, so 135 becomes 202.5 and 145 about 217, counted
            // from the window's middle at (640, 360). The square of 120 pixels is 80 units wide
            // and stays inside the medal's 120.
            var lit = picture.LitIn(640 + (int)((i % Columns - 2.5f) * 202.5f) - 60, 360 + (1 - i / Columns) * 217 - 60, 120, 120);
            if (i < Medals) Assert.InRange(lit, 0.6f, 1f);
            else Assert.InRange(lit, 0.005f, 0.2f);
        }
    }

    /// <summary>Ten ranks, two full combos, then places without a medal.</summary>
    private static MedalValue MedalAt(int i) => i switch
    {
        < 10 => new MedalValue(i + 1, FullComboState.None, TrackData.GetDifficultyTypeForIndex(i % 6), failed: false),
        10 => new MedalValue(10, FullComboState.Good, TrackData.DifficultyType.Expert, failed: false),
        11 => new MedalValue(10, FullComboState.Perfect, TrackData.DifficultyType.ZiriZu, failed: false),
        _ => new MedalValue(0, FullComboState.None, TrackData.GetDifficultyTypeForIndex(i - 12), failed: false),
    };
}
