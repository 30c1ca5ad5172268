namespace Zelk.UI;

/// <summary>The tables from which texts and song lists are imported. Importing itself is done by tools, not by the game.</summary>
public static class DownloadGoogleSpreadsheet
{
    public class SpreadSheetData
    {
        public string? name;

        /// <summary>Of the document.</summary>
        public string? key;

        /// <summary>Of the sheet in it.</summary>
        public string? gid;
        public string? startValue;
        public int rowOffset;
        public int rowLimit = int.MaxValue;
        public string? range;
        public bool breakOnEmptyRow = true;
    }

    /// <summary>Where the tables lie. Without an address none can be opened.</summary>
    public static string ServiceAddress { get; set; } = "";

    public static void OpenSpreadsheet(string key, string gid)
    {
        if (ServiceAddress != "")
            FileUtils.OpenURL($"{ServiceAddress}?key={Uri.EscapeDataString(key)}#gid={Uri.EscapeDataString(gid)}");
    }

    /// <summary>The number of a column by its letters: A is 1, Z 26, AA 27.</summary>
    public static int CalcStringValue(string column)
    {
        var value = 0;
        foreach (var letter in column)
            value = value * 26 + letter - 64;
        return value;
    }

    /// <returns>Always empty here.</returns>
    public static string DownloadSpreadsheetAsCSV(
        string key, string sheetid, int limit = int.MaxValue, int offset = 0, string range = "", string output = "csv") => "";
}
