/*
 * Does one step of a Fourier transform whose numbers are kept as separate real and imaginary
 * floats. The constructor picks the radix and works out the table of turns; Run then combines 2, 3
 * or 4 inputs at a time and writes the turned results to other spans. ILanes lets the same loop
 * handle four neighbouring numbers or a single one, and Complex holds the arithmetic for both.
 * Passes are chained: after one of a given length and stride, the next needs length Blocks and
 * stride times Radix, until Blocks is 1.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace GameSystems.TrackPlayback;

public sealed partial class FourierTransform
{
    /// <summary>
    /// Splits sequences into 2, 3 or 4 shorter ones. What belongs together moves next to each other on the way, so that
    /// the order is right after the last pass.
    /// </summary>
    private sealed class Pass
    {
        private static readonly float Sin60 = MathF.Sqrt(3f) / 2f;

        /// <summary>
        /// How many sequences lie interleaved; numbers that are neighbours within one sequence are
        /// this far apart.
        /// </summary>
        private readonly int _stride;

        // For every block, by how much each part but the first is turned.
        private readonly float[] _cos, _sin;

        public Pass(int length, int stride)
        {
            // 4 is tried first, as it does the work of two passes of 2 and makes later strides
            // multiples of 4. So 12 gives 4, 6 gives 2 and 9 gives 3; 5 falls through to 3 and is
            // refused below.
            Radix = length % 4 == 0 ? 4 : length % 2 == 0 ? 2 : 3;
            if (length % Radix != 0) throw new ArgumentException($"{length} has other factors than 2 and 3.");
            Blocks = length / Radix;
            _stride = stride;
            _cos = new float[Blocks * Radix];
            _sin = new float[Blocks * Radix];
            // Entry i belongs to block i / Radix and part i % Radix. With length 12 and radix 4,
            // entry 7 is block 1, part 3: minus 2 pi times 3 / 12, a quarter turn back, so cos is
            // 0 and sin is -1. The angle is worked out in double and rounded only at the end.
            for (var i = 0; i < _cos.Length; i++)
                (_sin[i], _cos[i]) = ((float, float))Math.SinCos(-2.0 * Math.PI * (i / Radix) * (i % Radix) / length);
        }

        public int Radix { get; }

        public int Blocks { get; }

        public void Run(Span<float> real, Span<float> imaginary, Span<float> toReal, Span<float> toImaginary)
        {
            // Numbers that differ only in q share their turn, so four can go together if the
            // stride divides by 4. A first pass with stride 1 goes one by one.
            if (_stride % 4 == 0) Run<FourAtOnce>(real, imaginary, toReal, toImaginary);
            else Run<OneByOne>(real, imaginary, toReal, toImaginary);
        }

        /// <summary>
        /// Nothing checks bounds in here: each span must hold Blocks * Radix * _stride numbers.
        /// Input and output must not overlap, since block 0 already writes where later blocks still
        /// have to read.
        /// </summary>
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        private void Run<T>(Span<float> real, Span<float> imaginary, Span<float> toReal, Span<float> toImaginary)
            where T : struct, ILanes
        {
            ref float r = ref MemoryMarshal.GetReference(real), i = ref MemoryMarshal.GetReference(imaginary);
            ref float toR = ref MemoryMarshal.GetReference(toReal), toI = ref MemoryMarshal.GetReference(toImaginary);
            var apart = Blocks * _stride;
            for (var block = 0; block < Blocks; block++)
                for (var q = 0; q < _stride; q += T.Count)
                {
                    // With length 12, radix 4 and stride 1, block 1 reads 1, 4, 7 and 10 and
                    // writes 4, 5, 6 and 7.
                    int from = block * _stride + q, to = block * _stride * Radix + q, turn = block * Radix;
                    var a = Complex.Load<T>(ref r, ref i, from);
                    var b = Complex.Load<T>(ref r, ref i, from + apart);
                    if (Radix == 2)
                    {
                        (a + b).Store<T>(ref toR, ref toI, to);
                        (a - b).Turn(_cos[turn + 1], _sin[turn + 1]).Store<T>(ref toR, ref toI, to + _stride);
                        continue;
                    }
                    // Loaded only now, because with radix 2 this place would lie behind the end of
                    // the input.
                    var c = Complex.Load<T>(ref r, ref i, from + 2 * apart);
                    if (Radix == 3)
                    {
                        // The third roots of one are -0.5 with plus or minus Sin60 on the
                        // imaginary side, so both other results share half and differ in the sign
                        // of side. Three equal inputs of 1 give 3, 0 and 0.
                        var sum = b + c;
                        var half = a - sum.Scale(0.5f);
                        var side = (b - c).Scale(Sin60).TurnBack();
                        (a + sum).Store<T>(ref toR, ref toI, to);
                        (half + side).Turn(_cos[turn + 1], _sin[turn + 1]).Store<T>(ref toR, ref toI, to + _stride);
                        (half - side).Turn(_cos[turn + 2], _sin[turn + 2]).Store<T>(ref toR, ref toI, to + 2 * _stride);
                        continue;
                    }
                    var d = Complex.Load<T>(ref r, ref i, from + 3 * apart);
                    // The fourth roots of one are 1, -1 and the two quarter turns, so sums,
                    // differences and a swap are enough before the final turns.
                    Complex ac = a + c, bd = b + d, acApart = a - c, bdApart = (b - d).TurnBack();
                    (ac + bd).Store<T>(ref toR, ref toI, to);
                    (acApart + bdApart).Turn(_cos[turn + 1], _sin[turn + 1]).Store<T>(ref toR, ref toI, to + _stride);
                    (ac - bd).Turn(_cos[turn + 2], _sin[turn + 2]).Store<T>(ref toR, ref toI, to + 2 * _stride);
                    (acApart - bdApart).Turn(_cos[turn + 3], _sin[turn + 3]).Store<T>(ref toR, ref toI, to + 3 * _stride);
                }
        }
    }

    /// <summary>How many numbers are worked on at once.</summary>
    private interface ILanes
    {
        /// <summary>
        /// The step of the inner loop. The stride must be a multiple of it, or the last load would
        /// reach into the next part.
        /// </summary>
        static abstract int Count { get; }

        static abstract Vector128<float> Load(ref float from);

        static abstract void Store(Vector128<float> value, ref float to);
    }

    private readonly struct FourAtOnce : ILanes
    {
        public static int Count => 4;

        public static Vector128<float> Load(ref float from) => Vector128.LoadUnsafe(ref from);

        public static void Store(Vector128<float> value, ref float to) => value.StoreUnsafe(ref to);
    }

    private readonly struct OneByOne : ILanes
    {
        public static int Count => 1;

        /// <summary>
        /// The upper three lanes hold anything; Store writes only the lowest, so they never reach
        /// the output.
        /// </summary>
        public static Vector128<float> Load(ref float from) => Vector128.CreateScalarUnsafe(from);

        public static void Store(Vector128<float> value, ref float to) => to = value.ToScalar();
    }

    private readonly struct Complex(Vector128<float> real, Vector128<float> imaginary)
    {
        private readonly Vector128<float> _real = real, _imaginary = imaginary;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public static Complex Load<T>(ref float real, ref float imaginary, int at) where T : struct, ILanes =>
            new(T.Load(ref Unsafe.Add(ref real, at)), T.Load(ref Unsafe.Add(ref imaginary, at)));

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public void Store<T>(ref float real, ref float imaginary, int at) where T : struct, ILanes
        {
            T.Store(_real, ref Unsafe.Add(ref real, at));
            T.Store(_imaginary, ref Unsafe.Add(ref imaginary, at));
        }

        public static Complex operator +(Complex a, Complex b) => new(a._real + b._real, a._imaginary + b._imaginary);

        public static Complex operator -(Complex a, Complex b) => new(a._real - b._real, a._imaginary - b._imaginary);

        public Complex Scale(float factor) => new(_real * factor, _imaginary * factor);

        /// <summary>By a quarter turn, against the direction in which angles grow.</summary>
        public Complex TurnBack() => new(_imaginary, -_real);

        /// <summary>
        /// Multiplies by cos + i sin. With cos 0 and sin -1, the number 1 becomes -i, just as
        /// TurnBack makes it.
        /// </summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public Complex Turn(float cos, float sin) =>
            new(_real * cos - _imaginary * sin, _real * sin + _imaginary * cos);
    }
}
