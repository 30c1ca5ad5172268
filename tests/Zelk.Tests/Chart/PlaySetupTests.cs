/*
 * Checks how a setup of song, difficulty, segments and player overrides is compared, cloned and
 * turned into a loaded track. The constructor builds one song with a Normal chart of two notes and
 * an Expert chart of three on a shared clip, then borrows and loads its metadata handle. The tests
 * make setups on that handle, borrow track handles for them from the same loading system, and
 * drive the loading with LoadIfNeeded, CallWhenLoaded or Update. The background tests put their
 * default in place before they borrow a track.
 */
using Zelk.Services;

namespace Zelk.Tests.Chart;

public sealed class PlaySetupTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly TrackLoadingSystem _loading = new();
    private readonly TrackInfo _song;
    /// <summary>
    /// The test keeps this one reference for its whole life, so a count of 1 means that no track
    /// handle holds the song any more.
    /// </summary>
    private readonly MetadataHandle _handle;

    public PlaySetupTests()
    {
        ChartNotes.UseTuning();
        var clip = TestSongs.Clip();
        _song = TestSongs.Song(
            "abc",
            TestSongs.Chart("1000:m 2000:m", clip, difficulty: TrackData.DifficultyType.Normal),
            TestSongs.Chart("1000:m 1500:t 2000:m", clip, difficulty: TrackData.DifficultyType.Expert));
        _handle = _loading.BorrowHandle(TestSongs.Refer<TrackInfoAssetReference>(_song))!;
        _handle.LoadIfNeeded();
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Setups_are_compared_by_what_they_play()
    {
        var setup = Setup();
        // Start times match within a small tolerance: 0.0005 apart is the same play, 0.002 apart
        // is another.
        Assert.True(Matches(copy => copy.SetupParameters.startAtTime = 0.0005f));
        Assert.False(Matches(copy => copy.SetupParameters.startAtTime = 0.002f));
        // No overrides and an empty list are equal, but one default override already makes a
        // different play.
        Assert.True(Matches(copy => copy.PlayerOverrides = []));
        Assert.False(Matches(copy => copy.PlayerOverrides = [default]));
        Assert.False(Matches(copy => copy.Modifiers = new EndlessModeModifiers()));
        // A tempo override alone does not tell two setups apart, while another end bar does.
        Assert.True(Matches(copy => copy.TrackDataSegments[0] = copy.TrackDataSegments[0] with { bpmScaleOverride = 2 }));
        Assert.False(Matches(copy => copy.TrackDataSegments[0] = copy.TrackDataSegments[0] with { endBar = 2 }));
        Assert.False(Matches(copy => copy.BackgroundOverride = new BackgroundAssetReference { m_guid = "b" }));

        bool Matches(Action<PlayableTrackDataSetup> change)
        {
            // Each change is made on a fresh copy with its own segments and parameters, so the
            // changes do not add up and setup stays as it was.
            var copy = new PlayableTrackDataSetup(setup);
            change(copy);
            return PlayableTrackDataSetup.SetupsMatch(setup, copy);
        }
    }

    [Fact]
    public void A_practice_is_for_one_and_starts_where_it_is_told()
    {
        var setup = Setup();
        setup.PlayerOverrides = [default];
        var practice = setup.GetCloneForPractice(12f);
        Assert.Equal((PlayType.Practice, 12f), (practice.SetupParameters.playType, practice.SetupParameters.startAtTime));
        Assert.Null(practice.PlayerOverrides);

        // A restart leaves practice: it goes back to Standard and to the start at 0, not to the 12
        // seconds of the practice.
        var restart = practice.GetCloneForRestart();
        Assert.Equal((PlayType.Standard, 0f), (restart.SetupParameters.playType, restart.SetupParameters.startAtTime));
        // Other play types survive a restart, so a competitive setup still matches its clone.
        setup.SetupParameters.playType = PlayType.Competitive;
        Assert.True(PlayableTrackDataSetup.SetupsMatch(setup, setup.GetCloneForRestart()));
    }

    [Fact]
    public void The_song_that_was_played_last_is_remembered()
    {
        new PlayerServiceManager().InitServices([typeof(Player_Offline)]);
        Setup().MarkAsPlayed();
        Assert.Same(_handle, PlayerSettingsData.Instance!.LastPlayedTrackHandle);
    }

    [Fact]
    public void The_nearest_difficulty_is_kept()
    {
        // Without an existing handle the answer is Replace. Hard resolves to Normal here, so a
        // Normal handle is kept; for Zu the nearest is Expert, so the same handle has to go.
        Assert.Equal(HandleChange.Replace, Check(null));
        var existing = _loading.BorrowHandle(new PlayableTrackDataSetup(_handle, TrackData.DifficultyType.Normal));
        Assert.Equal(HandleChange.Keep, Check(existing));
        Assert.Equal(HandleChange.Replace, PlayableTrackDataHandle.CheckForRequiredChange(
            _handle, TrackData.DifficultyType.Zu, default, existing, null));

        // Hard lies between the two that there are: the earlier one wins.
        HandleChange Check(PlayableTrackDataHandle? handle) =>
            PlayableTrackDataHandle.CheckForRequiredChange(_handle, TrackData.DifficultyType.Hard, default, handle, null);
    }

    [Fact]
    public void Each_player_gets_the_notes_of_his_difficulty()
    {
        var setup = Setup();
        setup.PlayerOverrides = [new(TrackData.DifficultyType.Normal), new(TrackData.DifficultyType.Expert)];
        var handle = _loading.BorrowHandle(setup);
        Assert.Null(handle.Data);
        // Everything this song refers to is loaded already, so the callback runs inside
        // CallWhenLoaded and no Update is needed.
        PlayableTrackDataHandle? called = null;
        handle.CallWhenLoaded(loaded => called = loaded);

        Assert.Same(handle, called);
        // Handles are shared by what a setup plays: an equal copy gets the same handle back.
        Assert.Same(handle, _loading.BorrowHandle(new PlayableTrackDataSetup(setup)));
        // Player 0 overrides with the setup's own difficulty and shares the main data. Player 1
        // gets the three Expert notes, and player 2, who has no override, falls back to the main
        // data.
        Assert.Same(handle.Data, handle.GetDataForPlayerIndex(0));
        Assert.Equal((2, 3), (handle.Data!.NoteData.noteCount, handle.GetDataForPlayerIndex(1)!.NoteData.noteCount));
        Assert.Same(handle.Data, handle.GetDataForPlayerIndex(2));
    }

    [Fact]
    public void A_song_that_can_never_be_played_is_let_go()
    {
        // Both charts use this clip, so taking its audio reference away leaves no playable
        // difficulty.
        _song.difficulties![0].GetLoadedAsset()!.clipInfoAssetReferences[0].GetLoadedAsset()!.clipAssetReference = null;
        var handle = _loading.BorrowHandle(Setup());
        handle.LoadIfNeeded();
        Assert.True(handle.HasIssue(HandleIssue.ClipError));
        // The issue does not end the loading: the state stays Loading, so a caller has to look at
        // the issues as well.
        Assert.Equal(HandleState.Loading, handle.State);

        _loading.ReturnHandle(handle);
        // Returning only gives up the reference; Update destroys the handle and releases its hold
        // on the song.
        _loading.Update();
        Assert.Equal(HandleState.Destroyed, handle.State);
        Assert.Equal(1, _handle.RefCount);
        Assert.NotSame(handle, _loading.BorrowHandle(Setup()));
    }

    [Fact]
    public void A_track_waits_for_all_that_its_background_needs()
    {
        // This reference stays unloaded until LoadLate, which keeps the track in Loading although
        // chart and clip are there.
        var colouring = TestSongs.ReferLate<FacetedGroundSettingsAssetReference>(new FacetedGroundSettings());
        var background = new Background { defaultColourSettings = colouring };
        UseAsDefault(TestSongs.Refer<BackgroundAssetReference>(background));
        var handle = _loading.BorrowHandle(Setup());
        handle.LoadIfNeeded();
        Assert.Equal(HandleState.Loading, handle.State);

        TestSongs.LoadLate(_host);
        // The waiting handle notices the finished asset only in Update.
        _loading.Update();
        Assert.Same(background, handle.Data!.BackgroundsAtTime[0].background);
        Assert.Same(colouring.LoadedObject, handle.Data.TrackDataSections[0].defaultGroundSettings);
    }

    [Fact]
    public void A_song_can_be_played_without_a_background()
    {
        UseAsDefault(new BackgroundAssetReference { m_guid = "gone" });
        var handle = _loading.BorrowHandle(Setup());
        handle.LoadIfNeeded();
        Assert.NotNull(handle.Data);
        Assert.True(handle.HasIssue(HandleIssue.BackgroundError));
        // A missing background is reported but not critical, so the track is still built.
        Assert.False(handle.HasAnyCriticalIssue());
    }

    /// <summary>
    /// The system object is not kept by the caller; tracks that name no background of their own
    /// still get this default.
    /// </summary>
    private static void UseAsDefault(BackgroundAssetReference background) => new BackgroundSystem().InitSettings(
        new BackgroundSystemSettings { utilityBackgroundList = new UtilityBackgroundList { defaultBackground = background } });

    /// <summary>
    /// Each call makes a new but equal setup, which lets a test see whether handles are shared or
    /// made anew.
    /// </summary>
    private PlayableTrackDataSetup Setup() => new(_handle, TrackData.DifficultyType.Normal);
}
