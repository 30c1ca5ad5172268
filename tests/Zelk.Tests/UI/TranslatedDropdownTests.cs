/*
 * Checks that a dropdown's options and caption are rewritten in a new language while the selected
 * index stays, using the game's own translation settings.
 */
using Zelk.Services;
using Zelk.UI;

namespace Zelk.Tests.UI;

public class TranslatedDropdownTests
{
    [Fact]
    public void Options_follow_the_language_and_the_choice_is_kept()
    {
        using var host = new TestHost();
        var system = new TranslationSystem();
        system.InitSettings(GameLook.SettingsOf<TranslationSystemSettings>("TranslationSystem"));
        TranslationSystem.ChosenLanguageIndex = 0;
        // The system is not on the frame loop here, so it is updated by hand before each Step; the
        // chosen index takes effect in this call.
        system.UpdateInitialised();
        var dropdown = UiBuilder.Canvas().Add<Dropdown>("dropdown", 0f, 0f, 100f, 30f);
        dropdown.captionText = dropdown.Add<SdfUiText>("caption", 0f, 0f, 100f, 30f);
        var options = dropdown.SceneObject.Add<TranslatedTextDropdown>();
        options.translations = [Strings.UI_Yes, Strings.UI_No, Strings.Cancel];
        host.Step();
        Assert.Equal(["Yes", "No", "Cancel"], dropdown.Options.Select(o => o.text));

        // Three options leave 2 as the highest index, so 7 ends there, and the caption must show
        // the third option in the new language.
        dropdown.Value = 7;
        TranslationSystem.ChosenLanguageIndex = 3;
        system.UpdateInitialised();
        host.Step();
        Assert.Equal((2, "Abbrechen"), (dropdown.Value, dropdown.captionText.Text));
    }
}
