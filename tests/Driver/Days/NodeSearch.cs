using Gemvault.Interface;

namespace Gemvault.Testing.Days;

/// <summary>Finds what a player can see and click.</summary>
internal static class NodeSearch
{
    /// <summary>The shown nodes of a type, from this one down.</summary>
    public static List<T> All<T>(this Node root)
        where T : Node
    {
        List<T> found = [];
        Collect(root);
        return found;

        void Collect(Node node)
        {
            if (!node.IsShown)
                return;
            if (node is T match)
                found.Add(match);
            for (int i = 0; i < node.Children.Count; i++)
                Collect(node.Children[i]);
        }
    }

    public static Vector2 Middle(this Node node) => node.ToWorld(node.Bounds.Center);

    /// <summary>Whether a click on its middle is on the screen and would hit it.</summary>
    public static bool IsInReach(this Node node) =>
        node.IsTouchable && node.Stage!.Root.Contains(node.Middle()) && node.Stage.Input.HitTest(node.Middle()) == node;

    /// <summary>The button in reach that has the first of these captions or names.</summary>
    public static ButtonBase? Button(this Node root, params string[] captions)
    {
        var buttons = root.All<ButtonBase>();
        return captions.SelectMany(caption => buttons.Where(button => button.Caption() == caption)).FirstOrDefault(IsInReach);
    }

    /// <summary>The key of its text, or else its name or its type.</summary>
    public static string Caption(this Node node) => (node as TextButton)?.Key ?? (node.Name.Length > 0 ? node.Name : node.GetType().Name);

    /// <summary>The coins that a button asks for; null if it shows no price.</summary>
    public static int? CoinPrice(this Node node) =>
        node is TextButton && node.All<Label>() is [_, { Key: "Number" } price] ? Bookkeeper.NumberIn(price) : null;

    public static bool Shows(this Node root, string picture) => root.All<Sprite>().Exists(sprite => sprite.Picture == picture);
}
