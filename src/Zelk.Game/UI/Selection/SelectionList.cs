namespace Zelk.UI;

/// <summary>A scrolling list of the menus.</summary>
public static class SelectionList
{
    private const float SameItem = 0.001f;
    private const float SmoothTime = 0.085f;

    /// <summary>Lets the position shown glide to the one chosen, without swinging past it.</summary>
    public static void UpdateListPosition(
        float deltaTime, ref ListDisplayPosition currentPosition, ref float velocity, ListDisplayPosition targetPosition)
    {
        var distance = ListDisplayPosition.Delta(targetPosition, currentPosition);
        if (MathF.Abs(distance) <= SameItem)
        {
            velocity = 0f;
            currentPosition = targetPosition.Sanitized;
            return;
        }

        const float omega = 2f / SmoothTime;
        var x = omega * deltaTime;
        var decay = 1f / (1f + x + 0.48f * x * x + 0.235f * x * x * x);
        var change = (velocity - omega * distance) * deltaTime;
        var step = distance + (change - distance) * decay;
        velocity = (velocity - omega * change) * decay;
        if (distance > 0f == step > distance)
        {
            step = distance;
            velocity = 0f;
        }
        currentPosition = new ListDisplayPosition(currentPosition.index, currentPosition.offset + step).Sanitized;
    }
}
