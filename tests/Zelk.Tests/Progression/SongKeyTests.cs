/*
 * Checks the rules by which keys open the songs at the end of the list. Reach sets the experience
 * for a level, Open tries to spend a key on a song, and Close changes how many songs are locked
 * and in how many tiers. Close writes to the shared ladder settings; given as the prepare
 * callback, it sets the rules for a game that starts from an earlier save. The other tests cover
 * songs that are still being read and the pace of the ladder.
 */
using Unlocks;
using Zelk.Framework;
using Zelk.Progression;
using Zelk.Services;

namespace Zelk.Tests.Progression;

/// <summary>Songs at the end of the list open with keys, tier by tier.</summary>
public sealed class SongKeyTests
{
    private static StringValueIntListWrapper Unlocked => PlayerSettingsData.Instance!.UnlockedTracks!;

    private static UnlockProgressionConfig Ladder => GameLook.SettingsOf<ItemSystemSettings>("ItemSystem").unlockProgressionConfig!;

    private static IReadOnlyList<MetadataHandle> Songs => TrackListSystem.PrimaryTrackList!.Handles;

    [Fact]
    public void A_key_opens_a_song_and_a_song_the_next_tier()
    {
        using var game = new WholeGame();
        var songs = Songs;
        // The last four songs fill two tiers of two, in list order: the fourth and third from the
        // end, then the last two.
        Assert.Equal(
            [songs[^4], songs[^3], songs[^2], songs[^1]],
            UnlockableTracksTier.TrackTiers.SelectMany(static tier => tier.itemList.items).Cast<MetadataHandle>());
        Assert.Equal([2, 2], UnlockableTracksTier.TrackTiers.Select(static tier => tier.trackIds.Count));
        Assert.All(songs, song => Assert.Equal(song.IndexInList < songs.Count - 4, song.IsUnlocked));
        Assert.False(Open(songs[^4]));
        // A play without an end would begin with a closed song, or open it for nothing.
        var endless = EndlessPlayableTrackDataSetup.CreateSetup(TrackListSystem.PrimaryTrackList, TrackData.DifficultyType.Easy)!;
        Assert.Equal(40, endless.TrackDataSegments.Count);
        Assert.All(endless.TrackDataSegments, static piece => Assert.True(piece.metadata!.IsUnlocked));

        // Two keys for four locked songs. The tries that fail below cost nothing: both keys are
        // still there for the two that succeed.
        Reach(game, Ladder.firstTrackKeyAfterLevel + 2);
        Assert.Equal((2, 4), (UnlockProgressionConfig.KeyCount, UnlockableTracksTier.LockedTrackCount));
        Assert.False(Open(songs[0]));
        // A key is at hand, but the second tier stays closed until a song of the first has been
        // opened.
        Assert.False(Open(songs[^1]));
        Assert.True(Open(songs[^3]));
        Assert.False(Open(songs[^3]));
        Assert.Same(songs[^4], UnlockableTracksTier.GetFirstLockedTrackOrLastUnlockable());
        Assert.True(Open(songs[^1]));
        Assert.Equal((0, 2), (UnlockProgressionConfig.KeyCount, UnlockableTracksTier.LockedTrackCount));
        // Its tier is open by now, but both keys are spent.
        Assert.False(Open(songs[^2]));

        // Level 40 brings the two missing keys and no more, so the count ends at zero with nothing
        // locked.
        Reach(game, 40);
        Assert.True(Open(songs[^2]) && Open(songs[^4]));
        Assert.Equal((0, 0), (UnlockProgressionConfig.KeyCount, UnlockableTracksTier.LockedTrackCount));
        // With nothing left to open, the last song that could be locked is returned and not null.
        Assert.Same(songs[^1], UnlockableTracksTier.GetFirstLockedTrackOrLastUnlockable());
    }

    [Fact]
    public void Songs_that_were_played_or_paid_for_stay_open_in_the_next_game()
    {
        string kept;
        int count;
        using (var game = new WholeGame())
        {
            count = Songs.Count;
            // All but the first song count as played, so the first alone can be closed in the next
            // game.
            foreach (var song in Songs.Skip(1)) song.Stats!.AttemptDifficulty(TrackData.DifficultyType.Easy);
            kept = game.EndAndKeep();
        }
        // Now every song is to be locked, in three tiers. Those with an attempt in the save must
        // open by themselves.
        using (var game = new WholeGame(saved: kept, prepare: () => Close(count, 3)))
        {
            var songs = Songs;
            game.Host.Step();
            Assert.Equal([songs[0]], songs.Where(static song => !song.IsUnlocked));
            Reach(game, 40);
            Assert.True(Open(songs[0]));
            // The old folder goes before the variable takes the new one, or its path would be
            // lost.
            Directory.Delete(kept, recursive: true);
            kept = game.EndAndKeep();
        }
        using (var game = new WholeGame(saved: kept, prepare: () => Close(count, 3)))
        {
            game.Host.Step();
            Assert.All(Songs, static song => Assert.True(song.IsUnlocked));
        }
        Directory.Delete(kept, recursive: true);
    }

    [Fact]
    public void Nothing_is_closed_while_songs_are_still_read()
    {
        using var game = new WholeGame(prepare: static () => Close(0, 0));
        var list = TrackListSystem.PrimaryTrackList!;
        var paid = list.Handles[^1].TrackInfoMetadata!.trackId;
        Unlocked.InsertInOrder(paid);
        // This song is not read yet when it joins the list, so the list's end, and with it what to
        // lock, is not settled.
        list.tracks.Add(Chart.TestSongs.ReferLate<TrackInfoAssetReference>(Chart.TestSongs.Song("Late")));
        Close(4, 2);
        UnlockListsUtility.UpdateListsIfNeeded();
        Assert.Empty(UnlockableTracksTier.TrackTiers);
        game.StepUntil(static () => UnlockableTracksTier.TrackTiers.Count > 0);
        game.Host.Step();
        // Once the tiers are built, a song that was paid for must not have been dropped from the
        // save.
        Assert.True(Unlocked.Contains(paid));
    }

    [Fact]
    public void Nobody_has_lost_a_level_or_a_key_since_levels_come_sooner()
    {
        using var game = new WholeGame();
        // A ladder to compare with: level 1 needs 600 XP, level 2 needs 1260, level 3 needs 1980.
        // Each step costs 60 more than the last, up to 3540.
        var (needed, step) = (0L, 600);
        for (var level = 0; level < 60; level++)
        {
            var reached = Ladder.GetLevelForExp(needed).Index;
            Assert.True(reached >= level, $"{needed} XP were level {level} and are {reached}");
            // Two keys are expected from level 4 and four from level 5, where the clamp holds: 2 *
            // (5 - 3) = 4. The real ladder may give more, never fewer.
            Assert.True(Ladder.GetExpectedKeysForLevel(reached) >= Math.Clamp(2 * (level - 3), 0, 4));
            needed += step;
            step = Math.Min(step + 60, 3540);
        }
    }

    private static void Close(int songs, int tiers) => (Ladder.lockedTrackCount, Ladder.trackTierCount) = (songs, tiers);

    private static void Reach(WholeGame game, int level)
    {
        PlayerSettingsData.Instance!.Exp.Value = Ladder.GetLevel(level).Required;
        // Keys and locks are read after a few steps, so the game can take in the new experience
        // first.
        game.Host.Step(3);
    }

    /// <summary>
    /// True when this call opened the song; false if it was open already, its tier is closed or no
    /// key is left.
    /// </summary>
    private static bool Open(MetadataHandle song) => UnlockableTracksTier.UnlockTrack(song.TrackInfoMetadata!.trackId);
}
