/*
 * Mends the buffs of a hero that another client runs against the list its owner sends.
 * OnMltSyncHeroBuffCallback, or _syncHero when the list came inside the hero record, leads to
 * _syncHeroBuff, which compares counts and then adds, removes or swaps. New buffs are built by
 * GetBuffDebuffObject, which finds the giver's skill through _findSkillParamGrowth and takes the
 * effect's numbers from the record. IsReceivedFirstSyncBuff and the hero's m_buffdebuffCount carry
 * state from one list to the next.
 */
using battle;
using structure;
using static Vandrix.KyNetworkUtility;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>A copy gets its buffs by itself, as its owner does. The owner's list only mends what it has too few or too many.</summary>
public abstract partial class KyBattleManagerBase
{
    private const int MostBuffs = 64;

    public static bool IsVezodidaWeaponBuff(int affectType) =>
        (MASTER_CARD_ID)affectType is SKILL_MODE_CHANGE_NH_SG or SKILL_MODE_CHANGE_NH_AS or SKILL_HERO_MODE_CHANGE_NH_BK;

    public void OnMltSyncHeroBuffCallback(int aUserId, MltSyncHeroBuff aPacket)
    {
        // Each entry names its own hero, so the sender's id plays no part. Heroes that are unknown
        // or run here are passed over.
        foreach (SyncHeroBuffInfo info in aPacket.heroBuffs)
        {
            KyBattleHeroControl? ctrl = GetCopy(info.userId);
            if (ctrl != null) _syncHeroBuff(ctrl, info.buffDebuffCount, info.buffList);
        }
    }

    /// <returns>none when its skill is not known here</returns>
    public KyBattleObjectBuffDebuff? GetBuffDebuffObject(KyBattleHeroControl ctrl, BattleBuffParam param)
    {
        if (_findSkillParamGrowth(param.skillParam) is not { SkillParamLink: { } row } skill) return null;
        // The buff's giver must be the player whose skill was looked up. The null-forgiving read
        // holds because a missing skillParam has already ended in the return above.
        if (param.userId != param.skillParam!.user_id) return null;
        var effect = new KySkillParamGrowth.Parameter();
        effect.Set(param.skillType, param.param1, param.param2, param.param3, param.param4);
        return KyBattleUtility.CreateBattleObjectBuffDebuffFromSkill(param.id, skill, ref effect, param.userId,
            ConvertBuffAreaType(param.area), row.area_shape, null, row.category, (ESkillSourceType)param.sourceType, ctrl);
    }

    /// <summary>The hero holds one weapon at a time: a newer one takes the place of the older.</summary>
    /// <param name="buffDebuffCount">-1 leaves the hero's counter as it is</param>
    public void ModifyVezodidaWeaponBuff(
        List<BattleBuffParam> buffList, List<KyBattleObjectBuffDebuff> buf_list, KyBattleHeroControl ctrl, int buffDebuffCount)
    {
        // The weapon is swapped only for a higher id: with 5 held and 8 told, 8 comes in and 5
        // goes, while a told 5 or 3 changes nothing. With no weapon held the lifted comparison is
        // false, so the told one is added. The new buff is built before the old one is touched, so
        // a skill unknown here leaves the old weapon in place.
        if (buffList.Find(static entry => IsVezodidaWeaponBuff(entry.skillType)) is not { } told) return;
        KyBattleObjectBuffDebuff? held = buf_list.Find(static buff => IsVezodidaWeaponBuff(buff.AffectType));
        if (held?.Id >= told.id || GetBuffDebuffObject(ctrl, told) is not { } weapon) return;
        ctrl.Hero.AddBuffDebuff(weapon);
        ctrl.Hero.RemoveBuffDebuff(held);
        if (buffDebuffCount >= 0) ctrl.Hero.m_buffdebuffCount = buffDebuffCount;
    }

    protected void _syncHeroBuff(KyBattleHeroControl ctrl, int buffDebuffCount, List<BattleBuffParam> buffList)
    {
        KyBattleHero hero = ctrl.Hero;
        List<KyBattleObjectBuffDebuff> held = hero.GetBuffDebuffList();
        // Only buffs that pass IsSynchronised are counted, since the owner's list leaves the
        // others out. A hero with three buffs, one of them from a linked area, counts two.
        int heldCount = 0;
        foreach (KyBattleObjectBuffDebuff buff in held)
            if (IsSynchronised(buff)) heldCount++;

        // Only the counts decide. Too few held: every told entry is offered to AddMissingBuff. Too
        // many: those absent from the list go, but only below the index from ConvBuffDebuffIndex;
        // if that is 10 and 4 and 6 are told, a held 5 goes and a held 11 stays. Equal counts
        // leave all but a ThreeWeaponsRule weapon alone.
        if (heldCount < buffList.Count)
        {
            // The swap goes before the loop, which tells buffs apart by id alone and could put a
            // new weapon beside the old one. It passes -1 because the counter is set further down.
            if (ctrl.Rule is ThreeWeaponsRule && KyBattleParam.Instance.BATTLE_REDOVIDA_WEAPONCHANGE_FIX)
                ModifyVezodidaWeaponBuff(buffList, held, ctrl, -1);
            foreach (BattleBuffParam entry in buffList) AddMissingBuff(ctrl, entry);
        }
        else if (heldCount > buffList.Count) RemoveEndedBuffs(hero, buffList, hero.ConvBuffDebuffIndex(buffDebuffCount));
        else if (ctrl.Rule is ThreeWeaponsRule) ModifyVezodidaWeaponBuff(buffList, held, ctrl, buffDebuffCount);

        // heldCount is still the number from before the mending, so the counter is taken over
        // exactly when something was to be added or removed.
        if (heldCount != buffList.Count) hero.m_buffdebuffCount = buffDebuffCount;
        ctrl.IsReceivedFirstSyncBuff = true;
    }

    /// <returns>none for an unknown player, card or row</returns>
    protected KySkillParamGrowth? _findSkillParamGrowth(BattleSkillParam? aParam)
    {
        // The skill is looked up through the player who gave the buff, who need not be the hero
        // that carries it. The hero kinds ignore data_id, as a hero has one of each.
        KyBattleHeroControl? giver = aParam is null ? null : GetPlayerHero(aParam.user_id);
        if (giver == null) return null;
        return aParam!.type switch
        {
            BattleSkillParam.Type.Card => giver.BattlePlayer.FindCard(aParam.data_id)?.m_skillParamGrowth,
            BattleSkillParam.Type.Skill => SkillOfRow(aParam.data_id),
            BattleSkillParam.Type.HeroSkill => giver.HeroReal.HeroSpecialParamGrowth,
            BattleSkillParam.Type.HeroPassive => giver.HeroReal.HeroPassiveParamGrowth,
            BattleSkillParam.Type.HeroAction => giver.HeroReal.HeroActionParamGrowth,
            _ => null,
        };
    }

    private static KySkillParamGrowth? SkillOfRow(int id)
    {
        if (KyMasterDataCardSkill.Instance.GetRecordById(id) is not { } row) return null;
        // Each call makes a new object from the master row, so callers do not share it.
        var skill = new KySkillParamGrowth();
        skill.SetParam(row);
        return skill;
    }

    /// <param name="firstUnknownId">from here on the copy is ahead of the list</param>
    private void RemoveEndedBuffs(KyBattleHero hero, List<BattleBuffParam> told, int firstUnknownId) =>
        hero.RemoveBuffDebuff(buff => IsSynchronised(buff) && buff.Id < firstUnknownId && !told.Exists(entry => entry.id == buff.Id));

    private void AddMissingBuff(KyBattleHeroControl ctrl, BattleBuffParam entry)
    {
        KyBattleHero hero = ctrl.Hero;
        // Once a first list has been taken, an id above the hero's own BuffDebufIndex is left for
        // the copy to reach by itself: at index 7, a told 9 is skipped. The first list is exempt,
        // which lets a newly met copy take all that its owner holds.
        if (entry.id == 0 || hero.HasBuffDebuffById(entry.id) || (ctrl.IsReceivedFirstSyncBuff && entry.id > hero.BuffDebufIndex)) return;
        // The limit counts the whole list, including buffs that are not synchronised.
        if (hero.GetBuffDebuffList().Count >= MostBuffs || GetBuffDebuffObject(ctrl, entry) is not { } buff) return;
        buff.param = entry.param;
        buff.LastTime = buff.PreLastTime = entry.lastTime;
        buff.OutsideDelay = entry.outsideDelay;
        buff.IsEnable = entry.isEnable;
        if (entry.additionalAttackParam is { } dealt) buff.additionalAttackParam = AttackOf(dealt);
        hero.AddBuffDebuff(buff);
    }

    /// <summary>
    /// Owner and sender are looked up among the objects on this client. The parameter list is
    /// copied, so the buff does not hold on to the message's list.
    /// </summary>
    private AttackParam AttackOf(BattleAttackParam record) => new()
    {
        owner = GetTargetObject(record.owner),
        sender = GetTargetObject(record.sender),
        attr_ratio = record.attr_ratio,
        attr = (ATK_ATTR)record.attr,
        attr2 = (ATK_ATTR_2)record.attr2,
        power = record.power,
        card_id = record.cardId,
        param = [.. record.paramList],
    };
}
