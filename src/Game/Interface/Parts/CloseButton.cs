namespace Gemvault.Interface;

/// <summary>The red close button. By default it calls <see cref="PopupPage.OnClickCloseBtn"/> of its page, as the back key does.</summary>
public class CloseButton : SimpleButton
{
    public CloseButton()
    {
        Name = "Close";
        Size = new(104, 104);
        Children.Add(new Sprite("ui/button_close") { Fill = Vector2.Zero });
        clickEvent = ClosePage;
        popup_module_name = "close";
    }

    private void ClosePage()
    {
        Node? node = Parent;
        while (node is not (null or PopupPage))
            node = node.Parent;
        (node as PopupPage)?.OnClickCloseBtn();
    }
}
