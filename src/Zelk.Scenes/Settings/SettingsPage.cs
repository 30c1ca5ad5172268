namespace Zelk.Scenes;

/// <param name="State">The name of the state below "CustomiseMenu" in which the page is open.</param>
/// <param name="Title">The key of the text on its tab.</param>
/// <param name="Build">Fills the page, a column as wide as its place that scrolls when it gets too long.</param>
internal sealed record SettingsPage(string State, string Title, Action<RectTransform> Build);
