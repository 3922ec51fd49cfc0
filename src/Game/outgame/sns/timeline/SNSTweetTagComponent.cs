namespace Main.Sns.Follow;

/// <summary>A tag that can be given to a new post.</summary>
public sealed class SNSTweetTagComponent : Component
{
    public SceneObject m_Root = null!;
    public Button m_Button = null!;
    public TextLabel m_Text = null!;

    /// <summary>Enabled while the tag is chosen.</summary>
    public Image m_ImageColor = null!;

    public KyMasterDataExItemTweetTagRecord? Data { get; set; }
    public bool Enable { get; set; }
}
