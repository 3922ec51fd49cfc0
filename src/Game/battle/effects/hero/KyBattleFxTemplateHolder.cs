namespace Vandrix;

/// <summary>Effect templates that a model or an effect brings along, by name.</summary>
public sealed class KyBattleFxTemplateHolder : Component
{
    public TemplateItem[] Items = [];

    public SceneObject? GetTemplate(string name)
    {
        foreach (TemplateItem item in Items)
            if (item.Name == name) return item.Template;
        return null;
    }

    /// <summary>That of the hero on the home stage; none elsewhere.</summary>
    internal static KyBattleFxTemplateHolder? OfHomeHero()
    {
        if (!Main.MainControl.IsValid || Main.MainControl.Instance.heroManager == null) return null;
        YbLinkModel? model = Main.MainControl.Instance.heroManager.currentHomeHero.GetLinkModel();
        return model == null ? null : model.GetComponent<KyBattleFxTemplateHolder>();
    }

    [TemplateRecord]
    public sealed class TemplateItem
    {
        public string Name = "";
        public SceneObject? Template;
    }
}
