namespace Zelk.UI;

public partial class ZuNavigableOptionMultiChoice
{
    /// <summary>What the owner of a setting tells the control. Each may be missing.</summary>
    public record struct Callbacks(
        Callbacks.OnValueRangeRequested? onValueRangeRequested,
        Callbacks.OnValueTextRequested? onValueTextRequested,
        Callbacks.OnValueRequestedForText? onValueRequestedForText,
        Callbacks.OnValueChanged? onValueChanged)
    {
        /// <summary>Asked several times a frame.</summary>
        public delegate IntRange OnValueRangeRequested();

        /// <summary>A key of the translations, or a text as it is. Any index may be asked for.</summary>
        public delegate string? OnValueTextRequested(int valueIndex);

        /// <summary>None for a text that is no value. Without it nothing can be typed, and digits choose directly.</summary>
        public delegate int? OnValueRequestedForText(string str);

        public delegate void OnValueChanged(int newValue);
    }

    /// <summary>A label that shows one of the values.</summary>
    public struct OptionItemInstance
    {
        /// <summary>The value; none when its text is to be asked for.</summary>
        public int? index;
        public SceneObject? sceneObject;
        public RectTransform? rectTransform;
        public TranslatedText? text;
        public CustomUIText? itemText;
        public HdrMeshEffect? colorPalette;

        public void Setup(SceneObject o)
        {
            (sceneObject, rectTransform) = (o, o.RectTransform);
            text = o.FindInDescendants<TranslatedText>(inactiveToo: true);
            itemText = o.FindInDescendants<CustomUIText>(inactiveToo: true);
            colorPalette = o.FindInDescendants<HdrMeshEffect>(inactiveToo: true);
        }
    }
}
