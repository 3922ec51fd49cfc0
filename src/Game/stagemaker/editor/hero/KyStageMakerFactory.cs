/*
 * Creates the building hero in a routine that waits for each load. Master data comes first, then
 * the hero's states, kit and templates, and then the hero is placed and linked to the player. Its
 * own Initialize runs only after the hero reports ready and its animation is sorted. The callback
 * gets the finished hero, or null when the hero's template did not load.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Makes the hero who builds.</summary>
public sealed class KyStageMakerFactory : KyBattleFactory
{
    private HeroWorkshop m_workshop = null!;

    /// <param name="onCreated">gets none when the hero could not be made</param>
    public IEnumerator CreateBuilder(structure.Player player, Action<KyStageMakerHeroControl?> onCreated)
    {
        while (KyMasterDataHero.Count == 0) yield return null;
        structure.HeroInfo info = player.heroInfo!;
        // The fallback id is written into the player's own info, so the lines below and later
        // readers of that info see the replaced hero.
        if (KyMasterDataHero.GetById(info.heroId) is null) info.heroId = KyMasterDataHero.FAIL_SAFE_HERO_ID;
        string file = KyMasterDataHero.GetById(info.heroId)!.file;
        yield return KyMasterDataHeroState.Instance.StateLoad(info.heroId);
        yield return StateLoadKit(file);

        SceneObject? container = null, template = null;
        yield return StateLoadTemplate(CommonContainer, loaded => container = loaded);
        yield return StateLoadTemplate($"Hero/{file}_{info.costumeNo:D2}", loaded => template = loaded);
        if (template == null)
        {
            onCreated(null);
            yield break;
        }
        KyStageMakerHeroControl hero = m_workshop.Place<KyStageMakerHeroControl>(template, new PopPoint(Vector3.Zero, Quaternion.Identity));
        hero.InitializeBeforeSetPlayer(container, info.heroId, info.costumeNo);
        KyStageMakerMain.Instance.StageMakerControllerLink.SetManualPlayer(player, hero);
        while (!hero.Hero.IsReady() || !hero.Hero.HeroAnimation.IsSorted) yield return null;
        hero.InitializeRenderer();
        hero.Hero.HeroAnimation.SetHeroVariation(info.costumeNo);
        SetIk(hero, true);
        hero.Initialize();
        yield return Scenes.UnloadUnusedAssets();
        onCreated(hero);
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        // Has to exist before CreateBuilder places a hero.
        m_workshop = new HeroWorkshop(Transform);
    }
}
