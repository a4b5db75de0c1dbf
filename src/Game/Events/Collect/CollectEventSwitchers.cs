namespace Gemvault.Events;

/// <summary>Keeps a view in step with the collect event's target while it is shown. An unknown target gets the first variant.</summary>
public abstract class CollectEventSwitcher<T> : Node
{
    private readonly T[] variants;
    private readonly Action<T> apply;

    protected CollectEventSwitcher(T[] variants, Action<T> apply)
    {
        this.variants = variants;
        this.apply = apply;
        var model = CollectDataMgr.Instance;
        WhileShown(
            () =>
            {
                SetCollectTargetIndex(CollectDataMgr.CurTargetIdIndex);
                model.onCollectEventChange += SetCollectTargetIndex;
            },
            () => model.onCollectEventChange -= SetCollectTargetIndex
        );
    }

    private void SetCollectTargetIndex(int index) => apply(variants[index < variants.Length ? index : 0]);
}

/// <summary>Switches a sprite's picture with the collect event's target.</summary>
public sealed class CollectEventImageAssetSwitcher(Sprite image, params string[] sprites)
    : CollectEventSwitcher<string>(sprites, picture => image.Picture = picture);

/// <summary>Switches a label's style with the collect event's target.</summary>
public sealed class CollectEventTextProAssetSwitcher(Label label, params TextStyle[] materials)
    : CollectEventSwitcher<TextStyle>(materials, style => label.Style = style);

/// <summary>Switches a label's text key with the collect event's target.</summary>
public sealed class CollectEventTextStringSwitcher(Label label, params string[] localStrs)
    : CollectEventSwitcher<string>(localStrs, key => label.Key = key);
