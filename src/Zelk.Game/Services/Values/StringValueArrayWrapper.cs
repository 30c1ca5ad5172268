namespace Zelk.Services;

/// <summary>Texts without a semicolon in one stored text.</summary>
public sealed class StringValueArrayWrapper : StringComplexWrapper<string[]>
{
    protected override string[] Parse(string? text) => text.IsNullOrEmpty() ? [] : text.Split(';');

    protected override string Format(string[]? value) => string.Join(';', value ?? []);
}
