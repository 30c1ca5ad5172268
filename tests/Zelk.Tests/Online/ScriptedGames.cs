namespace Zelk.Tests.Online;

/// <summary>
/// A device at a platform that exists only in the test. It can be slow, refuse the player, be gone from one moment on, and
/// answer with a save that another device has written without knowing of this one's.
/// </summary>
internal sealed class ScriptedGames(ScriptedGames.Server server, string name) : IPlatformGames
{
    /// <summary>In frames, for each answer.</summary>
    public int Slowness { get; set; } = 1;

    public bool Refuses { get; set; }

    /// <summary>So many more answers, and then none.</summary>
    public int AnswersLeft { get; set; } = int.MaxValue;

    /// <summary>A second version of the save.</summary>
    public SavedSlot? Conflict { get; set; }

    public List<string> Achievements { get; } = [];

    public IPlatformPlayer? LocalPlayer { get; private set; }

    public async Task<bool> SignIn(bool isSilent)
    {
        await Answer();
        LocalPlayer = Refuses ? null : new Player($"id of {name}", name);
        return !Refuses;
    }

    public async Task<string> RequestServerAuthCode()
    {
        await Answer();
        return $"code of {name}";
    }

    public async Task<IReadOnlyList<PlatformAchievement>> LoadAchievements()
    {
        await Answer();
        return [];
    }

    public async Task ReportProgress(PlatformAchievement achievement)
    {
        await Answer();
        Achievements.Add(achievement.Id);
    }

    public async Task<SavedSlot> OpenSlot(string slot, Func<SavedSlot, SavedSlot, SavedSlot> resolve)
    {
        await Answer();
        var known = server.Slots.GetValueOrDefault((name, slot)) ?? new SavedSlot(slot, [], DateTime.UnixEpoch, default, "");
        if (Conflict == null) return known;
        server.Slots[(name, slot)] = known = resolve(known, Conflict);
        Conflict = null;
        return known;
    }

    public async Task<SavedSlot> Commit(SavedSlot opened, SavedSlot changed)
    {
        await Answer();
        server.Slots[(name, opened.Name)] = changed;
        // It may be gone before it can say so.
        await Answer();
        return changed;
    }

    private async Task Answer()
    {
        for (var i = 0; i < Slowness; i++) await Task.Yield();
        if (AnswersLeft-- <= 0) throw new IOException("The service is gone.");
    }

    /// <summary>What all devices share.</summary>
    public sealed class Server
    {
        public Dictionary<(string Player, string Name), SavedSlot> Slots { get; } = [];

        /// <summary>Another device changes the only save.</summary>
        public void Change(Action<CloudSaveDataFile> change)
        {
            var (key, slot) = Slots.Single();
            var save = new CloudSaveDataFile(slot.Data, slot.ModifiedAt);
            change(save);
            Slots[key] = slot with { Data = save.Bytes, ModifiedAt = slot.ModifiedAt.AddMilliseconds(1) };
        }
    }

    private sealed record Player(string Id, string DisplayName) : IPlatformPlayer
    {
        private int _asked;

        public string AvatarAddress => "somewhere";

        /// <summary>It has to be fetched first.</summary>
        public Texture? Avatar => ++_asked < 5 ? null : field ??= Paint();

        private static Texture Paint()
        {
            var picture = new Texture(8, 8);
            picture.SetPixels(
                [.. Enumerable.Range(0, 64).Select(static i => (i % 8 + i / 8) % 2 == 0 ? new Color32(255, 190, 60, 255) : new Color32(70, 30, 120, 255))]);
            return picture;
        }
    }
}
