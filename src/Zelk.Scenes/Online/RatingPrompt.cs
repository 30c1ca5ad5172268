/*
 * Registers the template of a rating prompt with two buttons, or three if a help page is set.
 * Build adds the view and its gamepad navigation once to the menu; the inner function then adds
 * buttons to both layouts.
 */
using Marlune.RateMeExperience;
using MarluneKit;

namespace Zelk.Scenes;

/// <summary>Asks for a rating, once, over the results of a good play.</summary>
internal static class RatingPrompt
{
    public static readonly string Guid = ContentGuid.Of("Rating prompt");

    public static void Register() => ContentStore.AddTemplate("menus", "Rating prompt", Guid, Build);

    private static SceneObject Build()
    {
        var hasHelp = PublisherSettings.Instance.helpPage != "";
        return PublisherScreen.Build("Rating prompt", "RateMe_Question", hasHelp ? 3 : 2, 0.75f, menu =>
        {
            var view = menu.SceneObject.Add<RateMeView>();
            view._parentSceneObject = menu.Parent!.SceneObject;
            var keys = menu.SceneObject.Add<RateMeGamepadNavigation>();
            return box =>
            {
                // The places must fill the count given to Build: with help 2, 1 and 0, without it
                // 1 and 0.
                var rate = box.Way("Rate", hasHelp ? 2 : 1, "RateMe_Leave", view.LeaveRating).Primary();
                if (hasHelp) box.Way("Contact", 1, "RateMe_Contact", view.ContactUs);
                var close = box.Way("Close", 0, "Dismiss", view.OnClosePopupClick);
                // Appended, because this runs once per layout; plain assignment would lose the
                // first layout's buttons.
                keys._leaveRatingButtons = [.. keys._leaveRatingButtons, rate.SceneObject.Get<Button>()!];
                keys._closeButtons = [.. keys._closeButtons, close.SceneObject.Get<Button>()!];
            };
        });
    }
}
