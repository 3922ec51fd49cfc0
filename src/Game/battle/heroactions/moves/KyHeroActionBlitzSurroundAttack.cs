using System.Collections;

namespace Vandrix;

/// <summary>Sends something rolling ahead that strikes all around it. Its charge is shown in steps, which an effect's list times.</summary>
public sealed class KyHeroActionBlitzSurroundAttack(KySkillParamGrowth growth)
    : ChargedHeroAction(growth.Skill01Param01), IGuiSkillRangeEventHandler
{
    private const string ChargeClip = "action_original00", RingEffect = "fx_tb00_HA_charge_ring_roll";
    private const string FirstGroundEffect = "fx_tb00_HA_charge_ground01", SecondGroundEffect = "fx_tb00_HA_charge_ground02";
    private const int GroundEffectQuality = 3, RangeParts = 5;

    /// <summary>Of the range's two long edges: their width, and how far inside they lie.</summary>
    private const float EdgeWidth = 0.3f, EdgeInset = 0.02f;

    private static readonly Vector3 s_ringPlace = new(0.0283805f, -0.01385678f, 0.3778098f);

    private List<KyBattleFxCustomParam.Param> chargeEventParamList = [];
    private SceneObject? guiAreaObj;
    private KyDestroyTimer? chargeEffectDestroyTimer;
    private SkinnedMeshRenderer? mainRendererCache;

    /// <summary>The rim that the hero had before it began to glow.</summary>
    private (Color Color, float Min, float Max)? m_usualRim;

    protected override bool HasChargeFx => false;

    private bool IsChargeClipShown => Hero.GetCurrentClipName()?.Contains(ChargeClip, StringComparison.Ordinal) == true;
    private Material? Skin => mainRendererCache != null ? mainRendererCache.Material : null;

    public override void Initialize()
    {
        if (IsManual) CreateRange();
        mainRendererCache = Hero.GetSkinnedMeshRenderer();
        var steps = KyBattleFactory.GetEffectTemplate("fx_tb00_HA_charge_custom_param").Part<KyBattleFxCustomParam>();
        if (steps != null) chargeEventParamList = steps.GetParamList();
    }

    public override void Dispose()
    {
        base.Dispose();
        EngineObject.Destroy(guiAreaObj);
    }

    public void OnOpen(int id)
    {
        if (guiAreaObj != null) guiAreaObj.SetActive(id == (int)MASTER_CARD_ID.HR_ACTION70);
    }

    /// <param name="id">below 0: all</param>
    public void OnClose(int id)
    {
        if (guiAreaObj != null && id is (int)MASTER_CARD_ID.HR_ACTION70 or < 0) guiAreaObj.SetActive(false);
    }

    protected override void StartInternal()
    {
        base.StartInternal();
        heroControl.StartRoutine(chargeEffectProcess());
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        base.EndInternal(totalElapsedTime, fromPosition, toPosition);
        chargeEffectOff();
    }

    protected override void RunAttack(Vector3 fromPosition, Vector3 targetPosition)
    {
        base.RunAttack(fromPosition, targetPosition);
        SceneObject? shot = SkillFx.Under(heroControl.Transform, "fx_tb00_HA_99", selfManage: false);
        shot.DressFor(heroControl);
        shot.EndAfter(Record.effect_time);
        if (shot != null && shot.TryGetComponentInChildren(out KyBattleSkillBullet? bullet)) bullet.Setup(heroControl, Growth, null, 0, 0);
    }

    /// <summary>A band between two discs, with its edges, in a plane whose y runs ahead.</summary>
    private void CreateRange()
    {
        guiAreaObj = SkillFx.Under(heroControl.Transform, "fx_tb00_HA_skill_range", offset: Vector3.UnitY * EdgeInset);
        if (guiAreaObj == null) return;

        guiAreaObj.SetActive(false);
        heroControl.BattlePlayer.m_guiSkillRange!.AddEventHandler(this);
        if (guiAreaObj.Transform.ChildCount == 0 || guiAreaObj.Transform.GetChild(0).ChildCount < RangeParts) return;

        float radius = Growth.AreaRange, length = Growth.Skill01Param02;
        Place(0, 0, length, new Vector3(2 * radius));
        Place(1, 0, length / 2, new Vector3(2 * radius, length, 1));
        Place(2, 0, 0, new Vector3(2 * radius));
        Place(3, EdgeInset - radius, length / 2, new Vector3(EdgeWidth, length, 1));
        Place(4, radius - EdgeInset, length / 2, new Vector3(EdgeWidth, length, 1));

        void Place(int index, float x, float y, Vector3 scale)
        {
            Transform part = guiAreaObj.Transform.GetChild(0).GetChild(index);
            part.LocalPosition = new Vector3(x, y, 0);
            part.LocalScale = scale;
        }
    }

    private IEnumerator chargeEffectProcess()
    {
        // Counted here, since the hold's own time stands still after a release.
        float waited = 0;
        foreach (KyBattleFxCustomParam.Param step in chargeEventParamList)
        {
            yield return new WaitSeconds(step.time * chargeTime - waited);
            waited = step.time * chargeTime;
            if (!ShowChargeStep(step.info)) break;
        }
        resetRim();
    }

    /// <returns>whether the steps go on</returns>
    private bool ShowChargeStep(string info)
    {
        switch (info)
        {
            case "resetRimColor": resetRim(); break;
            case "setRimColor1": setRimColor(alpha: 0.001f, rimMin: 0.5f, exposure: 1); break;
            case "setRimColor2": setRimColor(alpha: 0.005f, rimMin: 0.25f, exposure: 2); break;
            case "setRimColor3": setRimColor(alpha: 0.002f, rimMin: 0.25f, exposure: 1.5f); break;
            case "setRimColor4": setRimColor(alpha: 0.001f, rimMin: 0.25f, exposure: 1); break;
            case RingEffect: return ShowRing();
            case SecondGroundEffect when !IsChargeClipShown: return false;
            case FirstGroundEffect or SecondGroundEffect when KyConfigParam.QualityLevel >= GroundEffectQuality:
                Transform body = SkillFx.BodyOf(Hero);
                SkillFx.At(body.Position, body.Rotation, info);
                break;
        }
        return true;
    }

    private bool ShowRing()
    {
        Transform? bone = Hero.HeroAnimation.FindTransform("LargeSword_hand1_loot");
        if (bone == null) return false;

        SceneObject? ring = KyBattleFactory.CreateEffect(RingEffect, s_ringPlace, Maths.Euler(90, 0, 0), Vector3.One, 1, bone, true);
        chargeEffectDestroyTimer = ring.Part<KyDestroyTimer>();
        return true;
    }

    private void chargeEffectOff()
    {
        if (chargeEffectDestroyTimer != null) chargeEffectDestroyTimer.LeftTime = 0;
    }

    /// <summary>The shader does not weigh a rim by its alpha, so that is done here.</summary>
    private void setRimColor(float alpha, float rimMin, float exposure)
    {
        Material? skin = Skin;
        if (skin == null || Hero.animator!.IsInTransition(0) || !IsChargeClipShown) return;

        m_usualRim ??= (skin.GetColor("_RimColor"), skin.GetFloat("_RimMin"), skin.GetFloat("_RimMax"));
        SetRim(skin, (new Color(255, 170, 110) * (MathF.Pow(2, exposure) * alpha)) with { A = 1 }, rimMin, 1);
    }

    private void resetRim()
    {
        if (m_usualRim is { } usual && Skin != null) SetRim(Skin, usual.Color, usual.Min, usual.Max);
        m_usualRim = null;
    }

    private static void SetRim(Material skin, Color color, float min, float max)
    {
        skin.SetColor("_RimColor", color);
        skin.SetFloat("_RimMin", min);
        skin.SetFloat("_RimMax", max);
    }
}
