namespace Zelk.UI;

public partial class ModalMessageDialog
{
    /// <summary>A button is there if it has a callback and a label. A message without buttons goes by itself.</summary>
    public sealed class ModalMessage
    {
        public string? message;
        public TranslationReference? headerTranslation;
        public Action? affirmativeCallback, altCallback, cancelCallback;
        public TranslationReference? affirmativeText, altText, cancelText;
        public string? tutorialName;
        public CharacterSide characterSide = CharacterSide.Left;

        /// <summary>The name of what the message speaks of, to be shown in a hole of the darkness.</summary>
        public string? highlightTransform;

        /// <summary>The name of the place where the box stands.</summary>
        public string? dialogTransform;
    }
}
