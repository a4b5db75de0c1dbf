namespace Gemvault.Interface;

/// <summary>Marks a setting as a range within limits, which an editor shows as one slider with two handles.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class MinMaxSliderAttribute(float min, float max) : Attribute
{
    public float min { get; } = min;
    public float max { get; } = max;
}
