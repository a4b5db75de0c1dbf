namespace Gemvault.Interface;

/// <summary>Marks a setting that is a range, with its limits. Whoever edits it offers one slider with two ends.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class MinMaxSliderAttribute(float min, float max) : Attribute
{
    public float min { get; } = min;
    public float max { get; } = max;
}
