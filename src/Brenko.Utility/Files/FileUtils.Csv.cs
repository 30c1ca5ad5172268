using System.Text;

namespace Brenko.Utility;

public static partial class FileUtils
{
    /// <summary>
    /// Reads comma-separated records. Quoted fields may hold commas, line breaks and doubled quotes; blanks around a
    /// field are dropped. A text that ends in a line break has one more record, with one empty field.
    /// </summary>
    public static List<List<string>> ParseCSV(string text)
    {
        var records = new List<List<string>>();
        var record = new List<string>();
        var field = new StringBuilder();
        var inQuotes = false;

        for (var i = 0; i < text.Length; i++)
        {
            var c = text[i];
            var next = i + 1 < text.Length ? text[i + 1] : '\0';
            if (inQuotes)
            {
                if (c != '"')
                {
                    field.Append(c);
                }
                else if (next == '"')
                {
                    field.Append(c);
                    i++;
                }
                else
                {
                    inQuotes = false;
                }
            }
            else if (c == '\n' || (c == '\r' && next == '\n'))
            {
                if (c == '\r')
                    i++;
                EndRecord();
            }
            else if (c == ',')
            {
                EndField();
            }
            else if (field.Length > 0)
            {
                field.Append(c);
            }
            else if (c == '"')
            {
                inQuotes = true;
            }
            else if (!char.IsWhiteSpace(c))
            {
                field.Append(c);
            }
        }

        EndRecord();
        return records;

        void EndField()
        {
            record.Add(field.ToString().TrimEnd());
            field.Clear();
        }

        void EndRecord()
        {
            EndField();
            records.Add(record);
            record = [];
        }
    }
}
