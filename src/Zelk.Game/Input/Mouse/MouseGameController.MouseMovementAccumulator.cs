/*
 * Sums the cursor movement of the last 0.15 seconds of unscaled time in one static list.
 * MouseGameController adds its delta in each update, then asks whether the sum is long enough to
 * count as use, or reads the sum to see which axis is being bound. As vectors are added, a
 * movement there and back cancels out.
 */
namespace Zelk.Input;

public sealed partial class MouseGameController
{
    /// <summary>
    /// One movement of the cursor. Those of the last moments tell a hand that uses the mouse from a table that was bumped.
    /// </summary>
    public readonly record struct MouseMovementAccumulator(float time, Vector2 delta)
    {
        private const float maxTimeToAccumulate = 0.15f;
        private const float deltaActivationThreshold = 2f;

        private static readonly List<MouseMovementAccumulator> mouseAccumulator = [];

        static MouseMovementAccumulator() => StaticState.OnReset(mouseAccumulator.Clear);

        /// <summary>
        /// Squares are compared, which saves the root: a sum of (1, 1) gives 2 against 4 and fails,
        /// (2, 1) gives 5 and passes.
        /// </summary>
        public static bool MovementExceedsThreshold =>
            GetAccumulatedMovement().LengthSquared() > deltaActivationThreshold * deltaActivationThreshold;

        public static void AddMovement(Vector2 delta)
        {
            Prune();
            if (delta != Vector2.Zero) mouseAccumulator.Add(new MouseMovementAccumulator(Clock.UnscaledTime, delta));
        }

        public static Vector2 GetAccumulatedMovement()
        {
            Prune();
            var sum = Vector2.Zero;
            foreach (var movement in mouseAccumulator) sum += movement.delta;
            return sum;
        }

        private static void Prune()
        {
            // Entries are appended in order of time, so the old ones stand together at the front
            // and counting can stop at the first that is young enough.
            var old = 0;
            while (old < mouseAccumulator.Count && Clock.UnscaledTime - mouseAccumulator[old].time > maxTimeToAccumulate) old++;
            mouseAccumulator.RemoveRange(0, old);
        }
    }
}
