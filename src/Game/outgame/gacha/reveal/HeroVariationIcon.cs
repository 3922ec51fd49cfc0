namespace Vandrix;

/// <summary>One of a hero's costumes in its profile, which fills and binds it.</summary>
public sealed class HeroVariationIcon : Component
{
    public Button m_Button = null!;
    public Image m_FaceIcon = null!;

    /// <summary>They mark the costume that the hero wears.</summary>
    public Image m_Cursor = null!, m_Arrow = null!;

    public SceneObject m_Root => m_Button.SceneObject;
    public int CostumeNo { get; set; }
}
