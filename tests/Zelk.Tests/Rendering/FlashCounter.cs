namespace Zelk.Tests.Rendering;

/// <summary>
/// Looks at every frame for those whom flashes can hurt. Light that grows or falls by a tenth of white within four frames counts
/// when it does so over a quarter of any part of the screen that is a third as wide and high. More than six such changes within
/// a second, each against the one before, are more than three flashes: too many. Light that only moves grows here and falls there.
/// </summary>
internal sealed class FlashCounter
{
    public const int MostChanges = 6;

    private const int Columns = 80, Stride = Columns + 1, FramesOfChange = 4, FramesPerSecond = 60;
    private const float Change = 0.1f, TooBrightToMatter = 0.8f;

    /// <summary>A part of the screen, with the frames of its last second in which it changed.</summary>
    private sealed class Field
    {
        public readonly Queue<int> Changes = [];
        public int Direction;
    }

    private static readonly float[] s_light = [.. Enumerable.Range(0, 256).Select(static value =>
        value <= 10 ? value / 255f / 12.92f : MathF.Pow((value / 255f + 0.055f) / 1.055f, 2.4f))];

    private readonly int _rows, _width, _height;

    /// <summary>How light each square of the screen is, now and in the frames before.</summary>
    private readonly float[][] _squares;

    /// <summary>So many more squares left of and below a place have grown lighter than darker.</summary>
    private readonly int[] _lighter;
    private readonly Field[] _fields;
    private int _frame;

    public FlashCounter(int width, int height)
    {
        _rows = height * Columns / width;
        (_width, _height) = (Columns / 3, _rows / 3);
        _squares = [.. Enumerable.Range(0, FramesOfChange + 1).Select(_ => new float[Columns * _rows])];
        _lighter = new int[Stride * (_rows + 1)];
        _fields = [.. Enumerable.Range(0, (Columns - _width + 1) * (_rows - _height + 1)).Select(static _ => new Field())];
    }

    /// <summary>Changes within a second, in the part of the screen and the second that had most.</summary>
    public int Most { get; private set; }

    public double SecondsOverLimit { get; private set; }

    public void Look(Picture picture)
    {
        var now = _squares[_frame % _squares.Length];
        for (var row = 0; row < _rows; row++)
            for (var column = 0; column < Columns; column++) now[row * Columns + column] = GetLight(picture, column, row);
        if (++_frame <= FramesOfChange) return;
        Compare(now, _squares[_frame % _squares.Length]);
        var most = 0;
        for (int row = 0, field = 0; row <= _rows - _height; row++)
            for (var column = 0; column <= Columns - _width; column++)
                most = Math.Max(most, CountChanges(_fields[field++], row * Stride + column));
        Most = Math.Max(Most, most);
        if (most > MostChanges) SecondsOverLimit += 1.0 / FramesPerSecond;
    }

    private static float GetLight(Picture picture, int column, int row)
    {
        int left = column * picture.Width / Columns, right = (column + 1) * picture.Width / Columns;
        int bottom = row * picture.Width / Columns, top = (row + 1) * picture.Width / Columns;
        var sum = 0f;
        for (var y = bottom; y < top; y++)
            for (var x = left; x < right; x++)
            {
                var pixel = picture[x, y];
                sum += 0.2126f * s_light[pixel.r] + 0.7152f * s_light[pixel.g] + 0.0722f * s_light[pixel.b];
            }
        return sum / ((right - left) * (top - bottom));
    }

    private void Compare(float[] now, float[] before)
    {
        for (var row = 0; row < _rows; row++)
            for (var column = 0; column < Columns; column++)
            {
                var square = row * Columns + column;
                var change = MathF.Min(now[square], before[square]) < TooBrightToMatter ? now[square] - before[square] : 0f;
                var at = (row + 1) * Stride + column + 1;
                var direction = change >= Change ? 1 : change <= -Change ? -1 : 0;
                _lighter[at] = direction + _lighter[at - 1] + _lighter[at - Stride] - _lighter[at - Stride - 1];
            }
    }

    private int CountChanges(Field field, int corner)
    {
        var top = corner + _height * Stride;
        var lighter = _lighter[top + _width] - _lighter[top] - _lighter[corner + _width] + _lighter[corner];
        if (Math.Abs(lighter) * 4 >= _width * _height && Math.Sign(lighter) != field.Direction)
        {
            field.Direction = Math.Sign(lighter);
            field.Changes.Enqueue(_frame);
        }
        while (field.Changes.TryPeek(out var first) && first <= _frame - FramesPerSecond) field.Changes.Dequeue();
        return field.Changes.Count;
    }
}
