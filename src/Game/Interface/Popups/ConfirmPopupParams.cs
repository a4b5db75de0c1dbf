namespace Gemvault.Interface;

/// <summary>The buttons of a confirmation popup.</summary>
public enum ConfirmType
{
    TwoBtn,
    OneRedBtn,
}

/// <summary>The content of a confirmation dialog. An empty title or button text means the default one.</summary>
public record struct ConfirmPopupParams
{
    public ConfirmType type { get; set; }
    public string? title { get; set; }
    public string? content { get; set; }
    public string? okBtnTex { get; set; }
    public string? cancelBtnTex { get; set; }
    public Action? okCall { get; set; }

    /// <summary>Runs for the close button and the back key.</summary>
    public Action? cancelCall { get; set; }
}
