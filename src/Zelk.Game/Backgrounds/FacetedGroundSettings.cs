namespace Zelk.Backgrounds;

/// <summary>The colouring of ground and sky.</summary>
public class FacetedGroundSettings : LoadingHandleDataAsset;
