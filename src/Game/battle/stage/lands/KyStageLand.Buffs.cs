/*
 * Handles what skills do to a land through a list of buffs and three timers: a lock on growth, a
 * change of size and a stain on the key. AddLandBuffDebuff carries out a buff's immediate effect
 * and lists it; ApplyLandBuffDebuff ages the list and rebuilds the limits, and
 * UpdateLandBuffDebuff removes what has run out. The private Update methods count the timers down
 * by the time they are given. The lock and the change of size are also written to m_syncParam
 * where there is one, so both copies have to be changed together.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// What skills do to a land: they stain its key, shrink it, lower its limit or keep it from growing.
public sealed partial class KyStageLand
{
    private const string LimitEffect = "fx_or00_special_06_area", LimitEndEffect = "fx_or00_special_07_area_out";
    private const float EffectLift = 0.02f;

    /// <summary>The time of a change of size that has come to its target.</summary>
    private const float ChangeIsOver = -1;

    private readonly List<KyBattleLandBuffDebuff> m_landBuffDebuffList = [];
    /// <summary>
    /// Kept effects by effect id. Several buffs of one kind share a single effect, which stays
    /// until the last of them is removed.
    /// </summary>
    private readonly Dictionary<int, SceneObject?> m_landCommonEffects = [];

    /// <summary>Of its limit while it is blue's, and red's.</summary>
    private readonly float[] m_areaSizeMaxRate = [1, 1];
    private KyStageLandEffectParam? m_effectTypeParam;
    private float m_areaSizeSpreadLockTime;
    private List<SceneObject>? m_areaSizeSpreadLockEffects;
    private SceneObject? m_areaSizeSpreadLockEndEffect;
    /// <summary>
    /// Seconds left, the size to reach, and size per second, which is negative when the land
    /// shrinks.
    /// </summary>
    private float m_areaSizeChangeTime, m_areaSizeChangeTarget, m_areaSizeChangeSpeed;
    /// <summary>
    /// Tells on which side of the target the change is over.
    /// </summary>
    private bool m_isSpreadChange;

    public KyStageLandEffectParam? EffectTypeParam => m_effectTypeParam;
    public bool IsAreaSizeSpreadLock => m_areaSizeSpreadLockTime > 0;
    public bool IsAreaSizeChange => m_areaSizeChangeTime > 0;
    public float AreaSizeSpreadLockTime => m_areaSizeSpreadLockTime;
    public float AreaSizeChangeTime => m_areaSizeChangeTime;
    public float AreaSizeChangeTarget => m_areaSizeChangeTarget;
    public float AreaSizeChangeSpeed => m_areaSizeChangeSpeed;

    public List<KyBattleLandBuffDebuff> GetLandBuffDebuffList() => m_landBuffDebuffList;
    /// <summary>
    /// The index comes from ConvertGroupIndex and is not a group id. An inactive land counts as not
    /// lowered.
    /// </summary>
    public float GetAreaSizeMaxRate(int aGroupIndex) => IsActiveAndEnabled ? m_areaSizeMaxRate[aGroupIndex] : 1;
    public void ResetAreaMaxSizeRate() => Array.Fill(m_areaSizeMaxRate, 1);
    public void SetEffectParam(KyStageLandEffectParam? aParam) => m_effectTypeParam = aParam;

    public void AddLandBuffDebuff(KyBattleLandBuffDebuff aBuff)
    {
        switch ((MASTER_CARD_ID)aBuff.EffectId)
        {
            case SKILL_FREELAND_PURPLE: Stain(aBuff.Param1); break;
            case SKILL_HERO_LANDSIZE_CHANGE: TakeIn(aBuff); break;
            // A second limit buff makes no second effect, but it is still listed below and keeps
            // the first one alive.
            case SKILL_HERO_LAND_SIZE_MAX_CHANGE when m_landCommonEffects.GetValueOrDefault(aBuff.EffectId) == null:
                m_landCommonEffects[aBuff.EffectId] = ShowOnArea(LimitEffect, aBuff, isKept: true);
                break;
        }
        m_landBuffDebuffList.Add(aBuff);
    }

    public void RemoveLandBuffDebuff(KyBattleLandBuffDebuff aBuff)
    {
        if (!m_landBuffDebuffList.Remove(aBuff) || aBuff.EffectId != (int)SKILL_HERO_LAND_SIZE_MAX_CHANGE) return;
        // While another limit buff is listed, the kept effect stays. With two of them, removing
        // one changes nothing to be seen; removing the other destroys it and shows the end effect.
        if (m_landBuffDebuffList.Exists(static other => other.EffectId == (int)SKILL_HERO_LAND_SIZE_MAX_CHANGE)) return;
        if (m_landCommonEffects.Remove(aBuff.EffectId, out SceneObject? kept)) Destroy(kept);
        ShowOnArea(LimitEndEffect, aBuff, isKept: false);
    }

    /// <summary>
    /// Goes through RemoveLandBuffDebuff instead of clearing the list, so that the kept effect is
    /// destroyed as well.
    /// </summary>
    public void AllRemoveLandBuffDebuff()
    {
        while (m_landBuffDebuffList.Count > 0) RemoveLandBuffDebuff(m_landBuffDebuffList[^1]);
    }

    /// <summary>Removes those whose time is over.</summary>
    public void UpdateLandBuffDebuff()
    {
        // Backwards, since a removal moves the later entries down.
        for (int i = m_landBuffDebuffList.Count - 1; i >= 0; i--)
        {
            KyBattleLandBuffDebuff buff = m_landBuffDebuffList[i];
            // A negative duration never runs out here. Epsilon matters only at 0: a buff of
            // duration 0 with no time passed stays until some time is counted, while 5 + Epsilon
            // is still 5.
            if (buff.Duration >= 0 && buff.LastTime >= buff.Duration + float.Epsilon) RemoveLandBuffDebuff(buff);
        }
    }

    /// <summary>Lets their time pass, and works out the limits anew.</summary>
    public void ApplyLandBuffDebuff()
    {
        // The rates are built from 1 at each call, so a buff that has been removed or disabled
        // leaves nothing behind.
        ResetAreaMaxSizeRate();
        // Backwards, because a buff may be removed inside the loop. If several lower the same
        // group's limit, the one earliest in the list is written last and holds.
        for (int i = m_landBuffDebuffList.Count - 1; i >= 0; i--)
        {
            KyBattleLandBuffDebuff buff = m_landBuffDebuffList[i];
            // A disabled buff neither ages nor lowers a limit.
            if (!buff.IsEnable) continue;
            buff.LastTime += KyGameTimer.Game.deltaTime;
            if (buff.EffectId != (int)SKILL_HERO_LAND_SIZE_MAX_CHANGE) continue;
            KyBattleHeroControl? caster = KyBattleController.GetPlayerHero(buff.UserId);
            if (caster == null) continue;
            int group = caster.Hero.GroupId;
            // Once the land belongs to the caster's own group the buff is dropped. Otherwise it
            // lowers the other group's limit: cast by blue with Param 0.5, it sets red's rate to
            // 0.5.
            if (group == m_GroupId) RemoveLandBuffDebuff(buff);
            else m_areaSizeMaxRate[KyBattlePlayerManager.ConvertGroupIndex(KyBattleUtility.GetGroupIdInverse(group))] = buff.Param;
        }
    }

    /// <param name="aTime">in seconds; 0 is at once</param>
    /// <param name="aRate">of its own limit, whatever lowers that now</param>
    /// <param name="aIsSpread">it grows there</param>
    public void ChangeAreaSize(float aTime, float aRate, bool aIsSpread)
    {
        m_areaSizeChangeTime = aTime;
        m_areaSizeChangeTarget = Math.Clamp(m_maxAreaSize * aRate, m_minAreaSize, m_maxAreaSize);
        // The speed has a sign. From size 30 with a limit of 40, a rate of 0.5 and 2 seconds, the
        // target is 20 and the speed -5, provided the smallest size is not above 20.
        m_areaSizeChangeSpeed = aTime > 0 ? (m_areaSizeChangeTarget - m_areaSize) / aTime : 0;
        m_isSpreadChange = aIsSpread;
        m_syncParam?.areaSizeChangeTime = aTime;
        m_syncParam?.areaSizeChangeTarget = m_areaSizeChangeTarget;
        m_syncParam?.areaSizeChangeSpeed = m_areaSizeChangeSpeed;
        // The target must be set by now, as FinishSizeChange takes the size from it.
        if (aTime <= 0) FinishSizeChange();
    }

    /// <summary>It does not grow for so many seconds.</summary>
    /// <param name="aEffects">destroyed when they are over</param>
    /// <param name="aEndEffect">shown then</param>
    public void AreaSizeSpreadLock(float aLockTime, List<SceneObject>? aEffects, SceneObject? aEndEffect)
    {
        m_areaSizeSpreadLockEffects?.ForEach(static old => YbUtility.SetIsSceneObjectActive(old, false));
        m_areaSizeSpreadLockTime = aLockTime;
        m_areaSizeSpreadLockEffects = aEffects;
        m_areaSizeSpreadLockEndEffect = aEndEffect;
        // Held back until EndSpreadLock shows it.
        YbUtility.SetIsSceneObjectActive(aEndEffect, false);
        m_syncParam?.areaSizeSpreadLockTime = aLockTime;
    }

    private void Stain(float seconds)
    {
        KyStageLandFxKeyColor? key = GetComponentInChildren<KyStageLandFxKeyColor>();
        SetEffectParam(new KyStageLandEffectParam
        {
            effectType = KyStageLandEffectParam.Stain,
            validTime = seconds,
            stageLandFxKeyColorLink = key
        });
        // Forced, because the group has not changed and the key would otherwise keep its material.
        if (key != null) key.UpdateColor(forceUpdate: true);
    }

    /// <summary>To a part of its size or of its limit, in a time or at a speed: what is negative is not told.</summary>
    private void TakeIn(KyBattleLandBuffDebuff buff)
    {
        float limit = MaxAreaSize, fill = m_areaSize / limit;
        float target = buff.Param2 >= 0 ? fill * buff.Param2 : MathF.Max(buff.Param3, 0);
        // The time comes from Param1, or else from the speed in Param4; with neither it is 0 and
        // the change is immediate. With size 30, limit 40, Param2 0.5 and Param4 5, fill is 0.75,
        // target 0.375, and (0.75 - 0.375) * 40 / 5 gives 3 seconds.
        float seconds = buff.Param1 >= 0 ? buff.Param1 : buff.Param4 > 0 ? (fill - target) * limit / buff.Param4 : 0;
        // Only ever shrinks: a land already at or below the target is left as it is.
        if (fill > target) ChangeAreaSize(seconds, target, aIsSpread: false);
    }

    private SceneObject? ShowOnArea(string name, KyBattleLandBuffDebuff buff, bool isKept)
    {
        Vector3 place = Transform.Position + Vector3.UnitY * EffectLift;
        // A kept effect is managed by this class, which stores it and destroys it with the last
        // limit buff.
        SceneObject? effect = KyBattleFactory.CreateEffect(name, place, Transform.Rotation, Vector3.One, selfManage: isKept);
        if (effect == null) return null;
        KyStageLandAreaFxScaleLink? link = effect.GetComponent<KyStageLandAreaFxScaleLink>();
        if (link != null) link.SetLand(this);
        KyBattleHeroControl? caster = KyBattleController.GetPlayerHero(buff.UserId);
        if (caster != null) KyBattleUtility.AdaptTeamColor(effect, caster.Hero.GroupColorId);
        return effect;
    }

    private void UpdateSpreadLock(float dt)
    {
        if (!IsAreaSizeSpreadLock) return;
        m_areaSizeSpreadLockTime -= dt;
        m_syncParam?.areaSizeSpreadLockTime -= dt;
        if (!IsAreaSizeSpreadLock) EndSpreadLock();
    }

    private void EndSpreadLock()
    {
        // The last step usually goes below 0, so both copies are set to exactly 0.
        m_areaSizeSpreadLockTime = 0;
        m_syncParam?.areaSizeSpreadLockTime = 0;
        if (m_areaSizeSpreadLockEffects is not { Count: > 0 }) return;
        YbUtility.DestroySceneObjectList(m_areaSizeSpreadLockEffects);
        YbUtility.SetIsSceneObjectActive(m_areaSizeSpreadLockEndEffect, true);
    }

    private void UpdateKeyColor(float dt)
    {
        if (m_effectTypeParam is not { } stain) return;
        stain.elapsedTime += dt;
        if (stain.elapsedTime <= stain.validTime) return;
        // Cleared before the key is updated, because UpdateColor reads EffectTypeParam and would
        // choose the stained material again.
        m_effectTypeParam = null;
        if (stain.stageLandFxKeyColorLink != null) stain.stageLandFxKeyColorLink.UpdateColor(forceUpdate: true);
    }

    private void UpdateSizeChange(float dt)
    {
        if (!IsAreaSizeChange) return;
        m_areaSizeChangeTime -= dt;
        m_syncParam?.areaSizeChangeTime -= dt;
        AddSize(dt * m_areaSizeChangeSpeed);
        // The size decides the end, not the time. If a shrinking land comes to 19.8 with a target
        // of 20, FinishSizeChange puts it at exactly 20.
        if (m_isSpreadChange ? m_areaSize >= m_areaSizeChangeTarget : m_areaSize <= m_areaSizeChangeTarget) FinishSizeChange();
        else UpdateAreaSize();
    }

    private void FinishSizeChange()
    {
        m_areaSize = m_areaSizeChangeTarget;
        // Any value not above 0 makes IsAreaSizeChange false, which stops UpdateSizeChange.
        m_areaSizeChangeTime = ChangeIsOver;
        m_syncParam?.areaSize = m_areaSize;
        m_syncParam?.areaSizeChangeTime = ChangeIsOver;
        UpdateAreaSize();
    }
}
