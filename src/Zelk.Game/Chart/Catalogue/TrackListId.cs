namespace Zelk.Chart;

/// <summary>Names a list of songs by its id alone.</summary>
public class TrackListId
{
    public string trackListId = "";
}
