/*
 * Turns empty rects into the controls of song timing: typed fields, file pickers, switches and
 * buttons. The extension methods put components and children on the rect they are given and return
 * what the caller needs to keep. Field and ShownText build on TypedText, and Press and PressSign
 * on ButtonGround. Looks and ways of input are settled here, while what a button or switch brings
 * about is left to whoever holds it.
 */
namespace Zelk.Scenes;

/// <summary>What the pages of song timing are made of.</summary>
internal static class TimingParts
{
    private const float TextSize = 13f, LabelShare = 0.42f;

    /// <summary>Dark, for the fields light up while they are edited.</summary>
    private static readonly Color Selection = new(0.05f, 0.03f, 0.15f, 0.65f);

    /// <summary>A text to be typed, with its name before it.</summary>
    public static ZuInputField Field(this RectTransform place, string key, InputField.Content content = InputField.Content.Any)
    {
        // The name ends at 0.40 and the field begins at 0.42, which leaves a small gap between
        // them.
        place.Part("Name", 0f, LabelShare - 0.02f).Words(TextSize, MenuColor.Soft).Translation = key;
        return place.Part("Field", LabelShare, 1f).TypedText(content);
    }

    /// <summary>A file to be picked, with what it is for before it. The page lies at the foot of the window.</summary>
    public static CombinedTextInputDropdown FilePicker(this RectTransform place, string key, CombinedTextInputDropdown.LoaderTypes kind)
    {
        place.Part("Name", 0f, LabelShare).Words(TextSize, MenuColor.Soft).Translation = key;
        var picker = place.Part("Picker", LabelShare, 1f).Picker(kind, TextSize, opensUp: true);
        var typed = picker.fileTextField!.textField!;
        typed.selectionColor = Selection;
        // Only the audio picker gets these translated words for its empty field; the other kinds
        // keep the placeholder as Picker made it.
        if (kind == CombinedTextInputDropdown.LoaderTypes.CustomAudioClip)
            typed.placeholder!.SceneObject.Add<TranslatedText>().Translation = "Timing_PickMusic";
        // Keys come to the field, which leads through the list by itself.
        var field = picker.fileTextField!.SceneObject.RectTransform!.Lit(hasText: false);
        // Lit runs when the field already has its contents, so the light is made the first child
        // to be drawn behind them.
        field.FindChild("Light")!.SiblingIndex = 0;
        return picker;
    }

    /// <summary>Somewhere to type.</summary>
    public static ZuInputField TypedText(
        this RectTransform place, InputField.Content content = InputField.Content.Any, TextAlignment alignment = TextAlignment.CaplineLeft)
    {
        var field = place.SceneObject.Add<ZuNavigableInputField>();
        field.TransitionType = Selectable.Transition.None;
        field.caretColorIndex = (int)MenuColor.White;
        field.selectionColor = Selection;
        field.contentType = content;
        // A click on a number selects all of it, to be typed over. Free text is not selected
        // unless the caller asks for it, as the song's title does.
        field.selectsOnClick = content != InputField.Content.Any;
        place.LitGround(hasText: false);
        field.textViewport = place.Fill("Window", 10f, 0f, 8f);
        // Cuts off a long line at the window, since the text does not wrap.
        field.textViewport.SceneObject.Add<RectMask>();
        var text = field.textViewport.Fill("Typed").Text("", TextSize, alignment);
        text.RichText = text.Wraps = false;
        field.textComponent = text;
        HeadsetKeyboard.AddTo(field);
        // Added last, when the input field has its viewport and text. Both components sit on the
        // same object, so a caller can get one from the other.
        return place.SceneObject.Add<ZuInputField>();
    }

    /// <summary>A text that is only shown.</summary>
    public static ZuInputField ShownText(this RectTransform place, string key)
    {
        var field = place.Field(key);
        // Field adds this component by way of TypedText, so it is there to be found.
        field.SceneObject.Get<ZuNavigableInputField>()!.Interactable = false;
        return field;
    }

    /// <summary>Something to switch on, with its name behind it.</summary>
    public static Toggle Switch(this RectTransform place, string key)
    {
        const float size = 14f, margin = 12f;
        var toggle = place.SceneObject.Add<Toggle>();
        toggle.TransitionType = Selectable.Transition.None;
        place.LitGround(hasText: false);
        var box = place.Box("Box", size, size, margin, 0f, At.Left);
        box.Edge(MenuColor.Soft, 3f, 0f);
        // The box of 14 less 3.5 on either side leaves a mark of 7.
        var mark = box.Fill("Mark", 3.5f, 3.5f, 3.5f, 3.5f).Shape(MenuColor.Fresh, 2f, 0f, 1.4f);
        mark.RaycastTarget = false;
        toggle.Mark = mark;
        // The name starts at 12 + 14 + 8 = 34, clear of the box.
        place.Fill("Name", margin + size + 8f, 0f, 8f).Words(TextSize, MenuColor.Soft).Translation = key;
        return toggle;
    }

    public static ZuNavigableButton Press(this RectTransform place, string key)
    {
        // TimingButtons looks this child up by the name Text in order to move it, so the two must
        // agree.
        var text = place.ButtonGround().Fill("Text", 12f, 0f, 12f);
        text.Label(key, TextSize, TextAlignment.Center, MenuColor.Soft);
        text.Wrap(TextSize);
        return place.SceneObject.Get<ZuNavigableButton>()!;
    }

    /// <summary>A button with one of the editor's signs.</summary>
    public static (ZuNavigableButton Button, Image Sign) PressSign(this RectTransform place, string sign)
    {
        const float size = 18f;
        var button = place.ButtonGround(hasText: false).SceneObject.Get<ZuNavigableButton>()!;
        var icon = place.Box("Sign", size, size);
        icon.SceneObject.Add<HdrMeshEffect>().ColorIndex = MenuColor.White;
        var image = icon.SceneObject.Add<Image>();
        image.Sprite = GetSign(sign);
        // The sign lies over the button and has to let the pointer through to it.
        image.RaycastTarget = false;
        return (button, image);
    }

    public static Sprite GetSign(string name)
    {
        var signs = ContentStore.Load<SpriteAsset>("glyphs", "EditorSigns")!;
        // First throws when no sign has this name, so a misspelt one fails while the page is being
        // built.
        var sign = signs.spriteCharacterTable.First(sign => sign.name == name);
        // Each call makes a new sprite, cut from the shared sheet, with its pivot in the middle.
        return new Sprite(signs.spriteSheet!, sign.glyphRect, new Vector2(0.5f));
    }
}
