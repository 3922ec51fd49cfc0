/*
 * Shows the description passed at opening in a single label; the window registers with the manager
 * and then starts hidden.
 */
namespace Main.Windows;

/// <summary>All that a guild says of itself.</summary>
public sealed class GuildDescriptionAll : BaseWindow<string>
{
    public TextLabel m_txtDescription = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(string aDescription) => m_txtDescription.Text = aDescription;
}
