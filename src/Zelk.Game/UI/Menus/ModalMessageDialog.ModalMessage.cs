namespace Zelk.UI;

public partial class ModalMessageDialog
{
    public enum CharacterSide
    {
        None = 0,
        Left = 1,
        Right = 2,
    }

    public enum ModalMessageMode
    {
        /// <summary>Without buttons. It goes by itself.</summary>
        AnimationDriven = 0,
        ButtonDialog = 1,
    }

    /// <summary>A button is there if it has a callback and a label.</summary>
    public sealed class ModalMessage
    {
        public string? message;
        public TranslationReference? headerTranslation;
        public Action? affirmativeCallback, altCallback, cancelCallback;
        public TranslationReference? affirmativeText, altText, cancelText;

        /// <summary>When the message appears, and when it goes.</summary>
        public Action? onEnabled, onDisabled;
        public string? tutorialName;

        /// <summary>Selected first. Where the answer "Yes" costs something it is the other one: players press twice by mistake.</summary>
        public ButtonTypes? defaultButton;

        /// <summary>The names of what else the dialog shows with it.</summary>
        public List<string>? elements;

        /// <summary>By name.</summary>
        public string? soundEffect;
        public CharacterSide characterSide = CharacterSide.Left;

        /// <summary>The name of what the message speaks of, to be shown in a hole of the darkness.</summary>
        public string? highlightTransform;

        /// <summary>The name of the place where the box stands.</summary>
        public string? dialogTransform;

        /// <summary>Something is going on meanwhile.</summary>
        public bool displaySpinner;

        public enum ButtonTypes
        {
            Cancel = 0,
            Affirmitive = 1,
            Alternative = 2,
        }

        /// <summary>When the dialog began to show it.</summary>
        public double displayedAtTime { get; internal set; }

        /// <summary>It can be declined. All others explain.</summary>
        public bool IsQuestion => cancelCallback != null;

        public ModalMessageMode Mode => affirmativeCallback != null || cancelCallback != null
            ? ModalMessageMode.ButtonDialog
            : ModalMessageMode.AnimationDriven;
    }
}
