/*
 * Builds four pages in the same details rect and hands their fields, switches and buttons to the
 * panel. Each page's method makes a Page with two grid sizes and calls Next once for each cell;
 * the extensions of TimingParts then turn the cell into a control. The order of those calls is the
 * order on screen, down each column first, and the same calls fill both the usual and the upright
 * grid. Pages start inactive, so one is seen only after it is switched on.
 */
namespace Zelk.Scenes;

/// <summary>The pages of song timing: one about the song, and one about each kind of marker.</summary>
internal static class TimingDetails
{
    private const float RowHeight = 25f, RowGap = 4f, ColumnGap = 14f;

    public static void AddPages(RectTransform details, ClipInfoEditorPanel panel)
    {
        panel.trackDetailsPanel = AddSong(details, panel);
        panel.bpmMarkerPanel = AddTempo(details, panel);
        panel.timeSignatureMarkerPanel = AddSignature(details, panel);
        panel.cuePointMarkerPanel = AddPlace(details, panel);
    }

    private static ClipInfoDetailsPanel AddSong(RectTransform details, ClipInfoEditorPanel panel)
    {
        // Nine cells come before the difficulties, which take five more. Upright, these 14 fill 2
        // columns of 7 exactly, so one more cell needs another row there.
        var page = new Page(details, "Timing_Song", columns: 3, rows: 5, uprightColumns: 2, uprightRows: 7);
        panel.trackNameField = page.Next("Title").Field("TrackEditor_TrackName");
        // It is there from the beginning, to be replaced.
        panel.trackNameField.SceneObject.Get<ZuNavigableInputField>()!.selectsOnClick = true;
        panel.subtitleField = page.Next("Subtitle").Field("Timing_Subtitle");
        panel.artistField = page.Next("Artist").Field("Artist");
        panel.featuringField = page.Next("Featuring").Field("Timing_Featuring");
        panel.charterField = page.Next("Charter").Field("Timing_Charter");
        panel.audioClipCombinedInput = page.Next("Audio").FilePicker("Timing_Audio", CombinedTextInputDropdown.LoaderTypes.CustomAudioClip);
        panel.musicLight = panel.audioClipCombinedInput.SceneObject.RectTransform!.Edge(MenuColor.Fresh, 6f, glow: 2.2f).SceneObject;
        panel.albumArtCombinedInput = page.Next("Cover").FilePicker("Timing_Cover", CombinedTextInputDropdown.LoaderTypes.CustomAlbumArt);
        panel.matchLengthToAudioButton = page.Next("Match length").Press("Timing_MatchLength");
        // The panel gets no reference to this button; where it leads is set right here.
        page.Next("Leave").Press("TrackEditor_BackToSongs").To("LevelSelect");

        // The usual index goes from 9 to 10. This leaves the last cell of the second column empty
        // and starts the difficulties at the top of the third.
        page.BeginColumn();
        (panel.difficultyEasyToggle, panel.difficultyRatingEasyField) = AddDifficulty(page, "DifficultyEasy");
        (panel.difficultyNormalToggle, panel.difficultyRatingNormalField) = AddDifficulty(page, "DifficultyNormal");
        (panel.difficultyHardToggle, panel.difficultyRatingHardField) = AddDifficulty(page, "DifficultyHard");
        (panel.difficultyExpertToggle, panel.difficultyRatingExpertField) = AddDifficulty(page, "DifficultyExpert");
        (panel.difficultyZuToggle, panel.difficultyRatingZuField) = AddDifficulty(page, "DifficultyZu");
        return page.Panel;
    }

    private static (Toggle Switch, ZuInputField Rating) AddDifficulty(Page page, string key)
    {
        var row = page.Next(key);
        // Switch and rating share one cell, 70 to 30. The key names the cell and is also the label
        // of the switch.
        return (row.Part("Switch", 0f, 0.7f).Switch(key), row.Part("Rating", 0.7f, 1f).TypedText(InputField.Content.WholeNumber, TextAlignment.Center));
    }

    private static ClipInfoDetailsPanel AddTempo(RectTransform details, ClipInfoEditorPanel panel)
    {
        // Usually all four stand in one line. Upright, Tempo and Time form the left column, Glide
        // and Remove the right.
        var page = new Page(details, "Timing_Tempo", columns: 4, rows: 1, uprightColumns: 2, uprightRows: 2);
        panel.bpmMarkerField = page.Next("Tempo").Field("Timing_Bpm", InputField.Content.DecimalNumber);
        panel.bpmMarkerTimeField = page.Next("Time").Field("Timing_Seconds", InputField.Content.DecimalNumber);
        panel.bpmMarkerInterpolateToggle = page.Next("Glide").Switch("Timing_Glide");
        panel.bpmMarkerDelete = page.Next("Remove").Press("Timing_Remove");
        return page.Panel;
    }

    private static ClipInfoDetailsPanel AddSignature(RectTransform details, ClipInfoEditorPanel panel)
    {
        // Start heads the second column in the usual grid, but with 3 upright rows it stands at
        // the foot of the first.
        var page = new Page(details, "Timing_Signature", columns: 3, rows: 2, uprightColumns: 2, uprightRows: 3);
        panel.timeSignatureTicksPerBarField = page.Next("Beats").Field("Timing_BeatsPerBar", InputField.Content.WholeNumber);
        panel.timeSignatureTickDivisorField = page.Next("Value").Field("Timing_NoteValue", InputField.Content.WholeNumber);
        panel.timeSignatureStartingBeatField = page.Next("Start").Field("Timing_StartsAt", InputField.Content.WholeNumber);
        panel.timeSignatureBeatLengthField = page.Next("Beat length").ShownText("Timing_BeatLength");
        panel.timeSignatureBeatLengthDottedField = page.Next("Dot").ShownText("Timing_Dot");
        panel.timeSignatureMarkerDelete = page.Next("Remove").Press("Timing_Remove");
        return page.Panel;
    }

    private static ClipInfoDetailsPanel AddPlace(RectTransform details, ClipInfoEditorPanel panel)
    {
        // Three cells in an upright grid of four leave the one below Remove empty.
        var page = new Page(details, "TrackEditor_CuePoint", columns: 3, rows: 1, uprightColumns: 2, uprightRows: 2);
        panel.cuePointNameField = page.Next("Name").Field("Timing_Name");
        panel.cuePointTimeField = page.Next("Time").Field("Timing_Seconds", InputField.Content.DecimalNumber);
        panel.cuePointMarkerDelete = page.Next("Remove").Press("Timing_Remove");
        return page.Panel;
    }

    /// <summary>Fills a grid column by column. In upright windows there are other columns.</summary>
    private sealed class Page
    {
        private readonly RectTransform _place;
        private readonly (int Columns, int Rows) _usual, _upright;
        /// <summary>
        /// Both advance with each Next, but BeginColumn moves only the first, so they can differ:
        /// 10 and 9 when the difficulties begin.
        /// </summary>
        private int _usualIndex, _uprightIndex;

        public Page(RectTransform details, string heading, int columns, int rows, int uprightColumns, int uprightRows)
        {
            _usual = (columns, rows);
            _upright = (uprightColumns, uprightRows);
            _place = details.Fill(heading);
            Panel = _place.SceneObject.Add<ClipInfoDetailsPanel>();
            // The heading is a translation key, and serves as the name of the page's object too.
            Panel.headingTranslation = new TranslationReference(heading);
            var height = _place.SceneObject.Add<UprightHeight>();
            (height.usual, height.upright) = (HeightOf(rows), HeightOf(uprightRows));
            _place.SceneObject.SetActive(false);
        }

        public ClipInfoDetailsPanel Panel { get; }

        /// <summary>
        /// Takes the next cell of both grids, so it is to be called once per cell. The index is not
        /// checked against the grid: in 3 columns of 5, index 15 would give column 3, right of the
        /// page. Columns times rows must therefore cover the calls, and the skipped cells too.
        /// </summary>
        public RectTransform Next(string name) =>
            _place.Fill(name, PlaceOf(_usual, _usualIndex++)).Upright(PlaceOf(_upright, _uprightIndex++));

        /// <summary>Upright windows have no room to waste.</summary>
        public void BeginColumn() => _usualIndex = (_usualIndex + _usual.Rows - 1) / _usual.Rows * _usual.Rows;

        private static Area PlaceOf((int Columns, int Rows) grid, int index)
        {
            // Index 6 with 5 rows gives column 1 and row 1: 29 from the top, between one and two
            // thirds of the width.
            var (column, row) = Math.DivRem(index, grid.Rows);
            // Edges between columns give up half the gap each, 7 and 7 making 14, while the outer
            // edges stay flush with the page.
            var (left, right) = (column == 0 ? 0f : ColumnGap / 2f, column + 1 == grid.Columns ? 0f : ColumnGap / 2f);
            return Area.Top(RowHeight, row * (RowHeight + RowGap), left, right).Across((float)column / grid.Columns, (column + 1f) / grid.Columns);
        }

        /// <summary>
        /// No gap follows the last row: 5 rows give 5 * 29 - 4 = 141, and 7 give 199. It needs at
        /// least one row.
        /// </summary>
        private static float HeightOf(int rows) => rows * (RowHeight + RowGap) - RowGap;
    }
}
