/*
 * Stores the descriptions of the import tables as one asset.
 */
namespace Zelk.UI;

[StoredType("EditorSpreadsheetDatabase")]
public class EditorSpreadsheetDatabase : DataAsset
{
    public DownloadGoogleSpreadsheet.SpreadSheetData[] spreadsheetEntries = [];
}
