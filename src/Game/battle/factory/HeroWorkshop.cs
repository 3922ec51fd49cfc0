namespace Vandrix;

/// <summary>Gives heroes another control than that of battles, where nobody fights.</summary>
internal sealed class HeroWorkshop
{
    /// <summary>Switched off: here a copy of a hero's template changes its control before it comes to life.</summary>
    private readonly SceneObject m_room = new("Workshop");

    public HeroWorkshop(Transform parent)
    {
        m_room.SetActive(false);
        m_room.Transform.SetParent(parent);
    }

    /// <summary>What belongs to the hero asks for its control when it comes to life, so the new one is there by then.</summary>
    public T Place<T>(SceneObject template, PopPoint place) where T : KyBattleHeroControl
    {
        SceneObject made = EngineObject.Copy(template, place.Pos, place.Rot, m_room.Transform);
        T hero = made.AddComponent<T>();
        foreach (KyBattleHeroControl control in made.GetComponents<KyBattleHeroControl>())
        {
            if (control == hero) continue;
            hero.TakeOver(control);
            EngineObject.DestroyNow(control);
        }
        KyBattle3dRoot.Regist(made, true);
        return hero;
    }
}
