namespace Zelk.Rendering;

/// <summary>Words beside the wheel, while the player learns.</summary>
public partial class PlayStateContainer
{
    private readonly int[] _promptsPerSide = new int[3];

    /// <summary>The latest note first.</summary>
    public List<TutorialNoteVisual> TutorialNoteVisuals { get; } = [];

    public bool HasTutorialPrompts => TutorialNoteVisuals.Count > 0;

    /// <summary>Shows how a note is played. False when it needs no words, or others of its kind have them.</summary>
    public bool ShowTutorialPrompt(int noteIndex) => GetOrCreateTuteNoteVisual(noteIndex) != null;

    public void ShowMatchDontTap(int noteIndex) => GetOrCreateTuteNoteVisual(noteIndex)?.ShowMatchDontTap();

    /// <summary>Prompts on one side are stacked. Those of the next notes are full, later ones wait above them.</summary>
    public void UpdateTutorialPrompts()
    {
        Array.Clear(_promptsPerSide);
        var next = TrackTick.MaxValue;
        for (var i = TutorialNoteVisuals.Count - 1; i >= 0; i--)
        {
            var prompt = TutorialNoteVisuals[i];
            var tick = PlayState?.NoteData?.GetNote(prompt.NoteIndex).tick ?? default;
            if (PlayState?.ScoreState is { } score)
                tick = tick.Max(score.tutorialNoteStates[prompt.NoteIndex].pushBackToTick);
            if (!prompt.HasLeft) next = next.Min(tick);
            prompt.IsWaiting = tick > next && !tick.IsWithinCloseNoteRange(next);
            if (!prompt.UpdateTutorialNote(this, _promptsPerSide)) continue;
            prompt.ReturnToPool();
            TutorialNoteVisuals.RemoveAt(i);
        }
    }

    private void ReturnPrompts()
    {
        for (var i = TutorialNoteVisuals.Count - 1; i >= 0; i--) TutorialNoteVisuals[i].ReturnToPool();
        TutorialNoteVisuals.Clear();
    }

    /// <summary>Each kind of note has one prompt, which goes on to the next note of its kind.</summary>
    private TutorialNoteVisual? GetOrCreateTuteNoteVisual(int noteIndex)
    {
        foreach (var shown in TutorialNoteVisuals)
            if (shown.NoteIndex == noteIndex) return shown;
        if (!TutorialNoteVisual.IsNoteValidForTutorialVisual(PlayState, noteIndex)) return null;

        var notes = PlayState!.NoteData!;
        var type = notes.GetNote(noteIndex).type;
        var prompt = TutorialNoteVisuals.Find(p => notes.GetNote(p.NoteIndex).type == type);
        if (prompt != null && prompt.NoteIndex >= noteIndex) return null;
        if (prompt == null)
        {
            if ((prompt = MakePrompt()) == null) return null;
            prompt.SetupForNote(this, noteIndex);
            prompt.SceneObject.SetActive(true);
            TutorialNoteVisuals.Add(prompt);
        }
        else prompt.SetupForNote(this, noteIndex);
        TutorialNoteVisuals.Sort(static (a, b) => b.NoteIndex.CompareTo(a.NoteIndex));
        return prompt;
    }

    /// <summary>They stand before the camera as if the wheel never left its place there.</summary>
    private TutorialNoteVisual? MakePrompt()
    {
        var tuning = GameplayVariables.Instance;
        if (tuning.tutorialNoteVisualTemplateLeft.Alive() is not { } template) return null;
        var parent = wheelContainer!;
        if (MainCamera.Instance.Alive()?.tutorialNoteVisualsContainer.Alive() is { } beforeCamera)
        {
            parent = beforeCamera;
            parent.SetLocalPose(tuning.wheelPositionFromCamera, Quaternion.Inverse(MainCamera.DefaultRotation));
            parent.LocalScale = wheelContainer!.LocalScale;
        }
        var instance = ZelkPrePooler.Instance is { } pooler
            ? pooler.GetPooledInstance(template, parent)
            : SceneObject.Instantiate(template, parent);
        if (instance?.Get<TutorialNoteVisual>() is not { } prompt) return null;
        prompt.template = template;
        return prompt;
    }
}
