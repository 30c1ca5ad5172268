namespace Zelk.Gameplay;

/// <summary>A few words to the player, told once, at the first place that fits.</summary>
public sealed partial class TutorialMessage
{
    public string name = "";

    /// <summary>Stands in the player's list of what they have seen.</summary>
    public int id;
    public BuildCondition buildCondition;
    public List<Message> messages = [];

    /// <summary>Hold at every place.</summary>
    public Requirement[]? requirements;
    public EntryPoint[]? entryPoints;

    public struct Message
    {
        public TranslationReference? message, confirm, cancel;
        public ModalMessageDialog.CharacterSide characterSide;
        public string? highlightTransform, dialogTransform;
    }

    /// <summary>A stored number has to be that high.</summary>
    public struct Requirement
    {
        public IntValueReference value;
        public int requiredNumber;

        public bool IsMet => value.GetValue() >= requiredNumber;
    }

    public struct EntryPoint
    {
        /// <summary>A state of the game, or a place that a screen names.</summary>
        public string? name;
        public Requirement[]? requirements;
    }
}
