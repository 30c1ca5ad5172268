using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>A text that speaks of a note shows it, alive and in its colour.</summary>
public sealed class NotesInTextsTests
{
    [Fact]
    public void The_list_for_taps_shows_a_tap_and_taps_at_their_own_speed()
    {
        using var game = new WholeGame(new Int2(1280, 720));
        game.Settle();
        GameStates.FindRelativeToDeepestState("CustomiseWheelSkin").BecomeActive();
        game.Settle();
        Assert.Null(SceneObjectsToRenderTexture.renderTexture);
        game.Host.DrawsAll = true;
        var menu = ZuCustomiseMenu.Instance!;
        menu.SceneObject.FindInDescendants<NoteSkinChangeHandler>()!.ToggleSeperateNoteSkins();
        MenuPlayer.Find(menu, "TrackSkinUnlocks").Get<ZuNavigable>()!.BecomeSelected();
        game.Host.Step(20);
        Picture.Keep("looks apart");
        MenuPlayer.Find(menu, "NoteSkinUnlocks.TapA").Get<ZuDropdownPopoutOpener>()!.OpenPopout();
        game.Host.Step(20);
        Picture.Keep("looks tap in a text");
        var drawn = SceneObjectsToRenderTexture.renderTexture!.ReadPixels();
        Assert.Contains(drawn, static pixel => pixel is { a: > 128, r: > 100 } && pixel.r > pixel.b + 40);
        // Also from the side: the top of a match note is small.
        var match = SceneObjectsToRenderTexture.Instance!.GetOrAddUniqueRenderHandleForSpriteIndex(1)!.PackedRect;
        var seen = 0;
        for (var y = match.y; y < match.y + match.height; y++)
            for (var x = match.x; x < match.x + match.width; x++)
                if (drawn[y * SceneObjectsToRenderTexture.renderTexture.Width + x].a > 128) seen++;
        Assert.InRange(seen / (float)(match.width * match.height), 0.2f, 0.8f);
        // Shapes are looked at in the song's own speed, whatever the player has chosen.
        game.StepUntil(() => menu.ActivePlayState?.TrackData?.Setup is { SetupParameters.disallowTrackSpeedOverride: true });
    }

    /// <summary>Each arrangement with the places that it has to give, the largest object first.</summary>
    [Theory]
    [InlineData("100 24", "0,0 0,100", 100, 124)]
    [InlineData("64 64 64 64", "0,0 0,64 64,0 64,64", 128, 128)]
    [InlineData("28 28 28 28 28", "0,0 0,28 28,0 28,28 0,56", 56, 84)]
    public void Pictures_are_packed_about_as_wide_as_high(string sizes, string places, int width, int height)
    {
        var packing = new Packing();
        var given = sizes.Split(' ').Select(size => packing.Add(int.Parse(size))).Select(static place => $"{place.x},{place.y}").ToArray();
        Assert.Equal(places, string.Join(' ', given));
        Assert.Equal((width, height), (packing.Root.Rect.width, packing.Root.Rect.height));
    }
}
