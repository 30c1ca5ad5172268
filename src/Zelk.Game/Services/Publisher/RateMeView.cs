/*
 * Runs the rating prompt from its appearance to its end and reports each step through Track.
 * LeaveRating opens the game's page but leaves the prompt standing; when the game next gets the
 * focus, OnRatingSubmitted reports the rating and closes it. ContactUs and the close button end it
 * at once.
 */
using System.Text.Json.Nodes;
using MarluneKit;
using MarluneKit.Analytics;
using Actions = MarluneKit.Analytics.AnalyticsAPI.Actions;

namespace Marlune.RateMeExperience;

/// <summary>The question for a rating. It stays until it is answered; the rating itself is given on the game's page.</summary>
public sealed class RateMeView : Component
{
    private const string _CUSTOM_SCREEN_NAME = "Custom Load Screen", _NATIVE_SCREEN_NAME = "Native Load Screen";

    public SceneObject? _parentSceneObject;

    /// <summary>
    /// Stays in use only when there is no AnalyticsAPI or its event source is empty.
    /// </summary>
    [NotStored] private string _eventSource = "ml_tq_demo";
    [NotStored] private bool _hasViewedNativeRateMeModal, _hasSubmittedRating, _isClosing;

    public void LeaveRating()
    {
        Track(Actions.InGameReviewClicked, "Leave Rating", _CUSTOM_SCREEN_NAME);
        FileUtils.OpenURL(PublisherSettings.Instance.gamePage);
        // From here on the next return of the focus counts as an answer.
        OnViewedNativeRateMeModal();
    }

    public void ContactUs()
    {
        Track(Actions.InGameReviewClicked, "Contact Us", _CUSTOM_SCREEN_NAME);
        FileUtils.OpenURL(PublisherSettings.Instance.helpPage);
        // The click has been reported above, so no "Close" is logged on top of it.
        ClosePopup(logEvent: false);
    }

    public void OnClosePopupClick() => ClosePopup(logEvent: true);

    public void ClosePopup(bool logEvent)
    {
        // Set before anything else, so that a focus coming back during or after the closing is not
        // taken for a rating, as when the player chose the page first and then closed the prompt.
        _isClosing = true;
        if (logEvent) Track(Actions.InGameReviewClicked, "Close", _CUSTOM_SCREEN_NAME);
        SceneObject.Get<StandaloneMenu>()?.CloseMenu(immediate: true);
        Destroy(_parentSceneObject);
    }

    protected override void OnCreated()
    {
        // Has to come before the first Track, or that event would carry the default source.
        if (AnalyticsAPI.Instance?.GetEventSource() is { Length: > 0 } source) _eventSource = source;
        Track(Actions.InGameReviewViewed, null, _CUSTOM_SCREEN_NAME);
    }

    /// <summary>People look at other windows all the time: only who comes back from the game's page has answered.</summary>
    protected override void OnApplicationFocus(bool focused)
    {
        if (focused && _hasViewedNativeRateMeModal) OnRatingSubmitted();
    }

    private void OnViewedNativeRateMeModal()
    {
        _hasViewedNativeRateMeModal = true;
        Track(Actions.InGameReviewViewed, "Leave Rating", _NATIVE_SCREEN_NAME);
    }

    private void OnRatingSubmitted()
    {
        if (_isClosing) return;
        // Keeps the rating to one report, however often the focus returns.
        if (!_hasSubmittedRating) Track(Actions.InGameReviewSubmitted, null, _CUSTOM_SCREEN_NAME);
        _hasSubmittedRating = true;
        ClosePopup(logEvent: false);
    }

    /// <summary>
    /// A null button leaves "buttonText" out altogether, and without an AnalyticsAPI the event is
    /// dropped.
    /// </summary>
    private void Track(Actions name, string? button, string screen)
    {
        var properties = new JsonObject { ["eventSource"] = _eventSource };
        if (button != null) properties["buttonText"] = button;
        properties["screenName"] = screen;
        AnalyticsAPI.Instance?.Track(name, properties);
    }
}
