namespace Zelk.Chart;

/// <summary>Names the chart of one difficulty. In a player's song a difficulty can be switched off.</summary>
public class TrackDataAssetReference : AssetReference<TrackData>
{
    [Stored] private bool _active = true;

    public bool Active
    {
        get => !IsCustomFile || _active;
        set
        {
            if (!IsCustomFile || !Utils.UpdateValue(ref _active, value)) return;
            if (this.TryGetLoadedAsset(out var trackData)) trackData.SetDirty();
        }
    }
}
