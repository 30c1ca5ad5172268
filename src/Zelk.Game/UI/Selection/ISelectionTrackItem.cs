namespace Zelk.UI;

/// <summary>An entry that stands for a song which can be chosen, not for a play of it.</summary>
public interface ISelectionTrackItem : ITrackItem;
