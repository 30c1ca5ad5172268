namespace Zelk.UI;

/// <summary>Which table of the database something is imported from.</summary>
public class EditorSpreadsheetEntry
{
    public int spreadsheetEntryId;

    /// <summary>Known to the tools only.</summary>
    public DownloadGoogleSpreadsheet.SpreadSheetData? SpreadsheetData => null;
}
