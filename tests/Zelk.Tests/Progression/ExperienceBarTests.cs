/*
 * Checks the bar that counts awarded experience in, level by level. Each case makes a ladder from
 * a text of steps and two bars that share the static display state, announces an award and plays
 * the sequence of the first bar. It compares the length of the sequence, the levels seen on the
 * way and the numbers at the end. The second bar has no sequence of its own here and must still
 * show the same progress.
 */
using Unlocks;
using Zelk.Framework;
using Zelk.Progression;
using Zelk.Scenes;
using Zelk.Services;
using Zelk.Tests.Input;
using Zelk.Tests.Rendering;
using Zelk.UI;

namespace Zelk.Tests.Progression;

public class ExperienceBarTests
{
    /// <summary>
    /// In the first case 50 + 400 = 450. The steps of 100 and 200 use up 300 of it, which leaves
    /// 150 of the 300 for level 3. The last two cases cover a ladder without steps and one with a
    /// step of zero, where the end reads 0 / 0.
    /// </summary>
    [Theory]
    [InlineData("100 200 300", 50, 400, 7.593f, "1 2 3", "150 / 300")]
    [InlineData("100 200 300", 0, 20, 3f, "1", "20 / 100")]
    [InlineData("", 50, 400, 5.8f, "1", "0 / 0")]
    [InlineData("100 0", 50, 100, 8.18f, "1 2 3", "0 / 0")]
    public void An_award_is_counted_in_level_by_level(string steps, int before, int awarded, float seconds, string levels, string end)
    {
        using var rig = new InputRig(host: new TestHost(), values: typeof(Player_Offline));
        GameLook.Load();
        PlayStage.LoadItems();
        var ladder = ItemSystem.Settings!.unlockProgressionConfig = DataAsset.Create<UnlockProgressionConfig>();
        ladder._levels = [.. steps.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(static s => new UnlockProgressionConfig.LevelConfig { required = int.Parse(s) })];
        // The levels were put in directly, so the count is raised by hand to let users of the
        // ladder notice.
        UnlockProgressionConfig.ChangeCount++;
        var player = PlayerSettingsData.Instance!;
        player.Exp.Value = before;
        var (bar, other) = (MakeBar(), MakeBar());
        rig.Host.Step();

        UnlockProgressionDisplay.OnExpAwarded(awarded, 0);
        player.Exp.Value += awarded;
        rig.Host.Step();
        // The experience is already higher, but the bar must stay at level 1 until its sequence
        // plays.
        Assert.Equal(1, bar.levelTexts[0].IntParam1);

        var sequence = bar.CreateSequence()!;
        Assert.Equal(seconds, sequence.Duration, 0.02f);
        // Speeds up only sequences of more than ten seconds. The longest here is 8.18, and 8.18 /
        // 10 is below 1, so these cases run at normal speed.
        sequence.Speed = MathF.Max(seconds / 10f, 1f);
        sequence.Play();
        var seen = new List<int>();
        for (var i = 0; i < 700 && !sequence.IsComplete; i++)
        {
            rig.Host.Step();
            // Notes each level when it first appears, so a level that the bar skipped would be
            // missing from the text compared below.
            if (!seen.Contains(bar.levelTexts[0].IntParam1)) seen.Add(bar.levelTexts[0].IntParam1);
            Assert.Equal(bar.progressNumbersText!.IntParam1, other.progressNumbersText!.IntParam1);
        }
        rig.Host.Step();
        Assert.True(sequence.IsComplete);
        Assert.Equal((levels, end, 0), (string.Join(' ', seen), $"{bar.progressNumbersText!.IntParam1} / {bar.progressNumbersText.IntParam2}",
            UnlockProgressionDisplay.DisplayState.unclaimedExp));
    }

    private static UnlockProgressionDisplay MakeBar()
    {
        var root = new SceneObject("Bar", typeof(RectTransform));
        var bar = root.Add<UnlockProgressionDisplay>();
        (bar.levelTexts, bar.progressNumbersText, bar.expAwarded) = ([MakeText()], MakeText(), MakeText());
        bar.awardSectionCanvasGroup = new SceneObject("Award", root.Transform, typeof(RectTransform)).Add<CanvasGroup>();
        return bar;

        TranslatedText MakeText() => new SceneObject("Text", root.Transform, typeof(RectTransform)).RectTransform!.Label("", 10f);
    }
}
