/*
 * Switches a place between a member's hero icon and the empty picture, with SetData and Clear
 * setting the same objects to opposite states.
 */
using System.Reactive.Disposables;

namespace Vandrix;

/// <summary>A member's place in the panel over a gate.</summary>
public class KyLobbyGuiBattleArenaMemberInfo : Component
{
    /// <summary>Shown while nobody has the place.</summary>
    public SceneObject m_goNoImageRoot = null!;
    public Image m_imgHeroIcon = null!;
    public SceneObject m_imgMyselfMark = null!;

    /// <summary>
    /// Holds the icon's current loading. A new value disposes the one before it, so the loading for
    /// a former member is dropped when the place changes hands or is cleared.
    /// </summary>
    private readonly SerialDisposable m_picture = new();

    public virtual void SetData(int aHeroId, int aCostumeNo, bool aIsMyself)
    {
        m_goNoImageRoot.SetActive(false);
        m_imgHeroIcon.Enabled = true;
        m_imgMyselfMark.SetActive(aIsMyself);
        m_picture.Disposable = m_imgHeroIcon.ShowLoaded(KyMasterDataHero.Instance.GetDeckIconFileById(aHeroId, aCostumeNo));
    }

    public virtual void Clear()
    {
        m_picture.Disposable = null;
        m_goNoImageRoot.SetActive(true);
        m_imgHeroIcon.Enabled = false;
        m_imgMyselfMark.SetActive(false);
    }

    protected override void DestructionStep() => m_picture.Dispose();
}
