namespace Main.Abatar.CardGacha;

/// <summary>Makes the headings of the card gachas' list, each with its sign.</summary>
public sealed class GachaSeparatorFactory : Component
{
    public GachaSeparator baseSeparator = null!;
    public List<Icon> iconList = [];

    /// <returns>none for an item that is no heading</returns>
    public SceneObject? Create(GachaItem item, SceneObject parent)
    {
        if (item.gachaType != (int)MASTER_GACHA_ID.GACHA_TYPE_SEPARATOR) return null;
        GachaSeparator heading = Copy(baseSeparator, parent.Transform);
        heading.SceneObject.SetActive(true);
        heading.SetData(item.gachaId, GetIcon(item.gachaId));
        return heading.SceneObject;
    }

    public Sprite? GetIcon(int id) => iconList.Find(icon => icon.id == id) is { } found ? found.sprite : null;

    /// <summary>The sign of the heading with this id among the card gachas.</summary>
    [TemplateRecord]
    public sealed class Icon
    {
        public string name = "";
        public int id;
        public Sprite? sprite;
    }
}
