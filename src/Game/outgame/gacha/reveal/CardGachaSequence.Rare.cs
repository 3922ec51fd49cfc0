/*
 * Chooses, loads and places the two effects that hint at a rare card, and keeps them at a place of
 * the user interface. LoadAndCreateRareEffectAsync waits for the master data, LoadPair picks a
 * pair from the draw, and the copies lie hidden under the root until one of the Show methods wakes
 * them. An orthographic camera of their own draws them over the picture, and FrameStep moves the
 * visible ones to the middle of RareEffectRect. The ready flag tells the idle routine when it may
 * go on; the root and the overlay camera must exist before the loading begins.
 */
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using static message.ResPlayCardGacha;

namespace Vandrix;

// The pair of effects that may give a rare card away: one lies about the pack, the other bursts from it.
public sealed partial class CardGachaSequence
{
    /// <summary>The numbers in the names of the effects.</summary>
    public const int NoPair = 0, HighPair = 2, TopPair = 3;

    private const float EffectDistance = 5, LeastDistance = 0.1f, FadeSeconds = 0.5f, OverlayDepth = 2;

    /// <summary>The place on the screen that the effects follow.</summary>
    public RectTransform RareEffectRect = null!;

    /// <summary>
    /// Used again for each measurement, so that following the rectangle makes no new array per
    /// frame.
    /// </summary>
    private readonly Vector3[] cornersBuffer = new Vector3[4];
    private SceneObject? dynamicRareEffectObject, staticRareEffectObject;
    private Camera? overlayEffectCamera;
    private Canvas uiCanvasCache = null!;
    private bool isRareEffectUpdatePosition, isRareEffectReady, isBD00GachaRare;

    /// <param name="best">the highest rarity of the draw</param>
    /// <param name="chance">from 0 to 1; asked only where the rarity is enough and nothing was promised</param>
    public static int ChoosePair(int best, FixedResult promised, Func<float> chance)
    {
        KyMasterDataAllRecord rarities = KyMasterDataAll.GetRequired(vdx_Param_All_ID.HOME_CARD_GACHA_EFFECT_THRESHOLD);
        KyMasterDataAllRecord ratios = KyMasterDataAll.GetRequired(vdx_Param_All_ID.HOME_CARD_GACHA_EFFECT_RATIO);
        // The top pair is tried first, and a failed roll falls through to a second, separate roll
        // for the high pair. With thresholds 4 and 5, ratios 0.5 and 0.3, a best of 5 and no
        // promise, rolls of 0.6 and 0.4 give HighPair. A promise of SR spares only the second
        // roll.
        if (best >= (int)rarities.param2 && (promised == FixedResult.UR || chance() <= ratios.param2)) return TopPair;
        bool isPromised = promised is FixedResult.SR_OVER or FixedResult.SR;
        return best >= (int)rarities.param1 && (isPromised || chance() <= ratios.param1) ? HighPair : NoPair;
    }

    public void ShowDynamicRareEffect() => ShowEffect(dynamicRareEffectObject);

    /// <summary>That one ends by itself.</summary>
    public void HideDynamicRareEffect() { }

    public void ShowStaticRareEffect() => ShowEffect(staticRareEffectObject);

    /// <summary>
    /// Starts a fade of half a second; the object itself stays until DestoryRareEffect.
    /// </summary>
    public void HideStaticRareEffect()
    {
        if (staticRareEffectObject != null)
            staticRareEffectObject.GetOrAddComponent<KyUIFxParticleSystemFadeout>().StartFadeOut(FadeSeconds);
    }

    /// <summary>
    /// From here on the effects stay where they are, and one shown later isn't moved to the
    /// rectangle either.
    /// </summary>
    public void StopUpdatingRareEffectPosition() => isRareEffectUpdatePosition = false;
    public bool IsRareEffectReady() => isRareEffectReady;

    protected override void FrameStep() => UpdateRareEffectPosition();

    private void CreateOverlayEffectCamera()
    {
        var holder = new SceneObject("UI Overlay Effect Camera");
        holder.Transform.SetParent(Root, false);
        Camera camera = overlayEffectCamera = holder.AddComponent<Camera>();
        camera.Orthographic = true;
        // Clears only the depth, so the picture of the cameras before it stays and the effects are
        // drawn on top.
        camera.Clear = ClearMode.Depth;
        camera.Depth = OverlayDepth;
        // A mask has one bit per layer, so this camera sees the effects' layer and nothing else.
        camera.CullingMask = 1 << LayerId.UI_OverrayEffect;
        camera.Shadows = false;
    }

    private void LoadAndCreateRareEffectAsync()
    {
        // Reset first, or the flag of an earlier reveal would let the stage begin before this
        // draw's effects are there.
        isRareEffectReady = false;
        Streams.WhenAll(ObservableMasterData.Load<KyMasterDataAll>(), ObservableMasterData.Load<KyMasterDataCard>())
            .Subscribe(_ => LoadPair(), _ => isRareEffectReady = true)
            .BindTo(this);
    }

    private void LoadPair()
    {
        message.ResPlayCardGacha draw = MainViewArgs.Instance.ResPlayCardGacha!;
        // Cards without a record are passed over; if no rarity is left, the best counts as 1.
        int best = draw.forEffect.Max(static card => KyMasterDataCard.Instance.GetRecordById(card.cardId)?.star_max) ?? 1;
        int pair = ChoosePair(best, draw.fixedResult, static () => Randoms.Range(0f, 1f));
        isBD00GachaRare = pair == TopPair && HomeHero.LoadedHeroId == (int)MASTER_HERO_ID.BD00;
        // Without a pair there is nothing to wait for, so the stage may go on at once.
        isRareEffectReady = pair == NoPair;
        if (isRareEffectReady) return;
        // The number is written with two digits: TopPair loads fx_gacha_card_rare_03 and then
        // fx_gacha_card_hope_03. A failed load also ends the waiting, so that the reveal isn't
        // held up by an ornament.
        LoadTemplate($"fx_gacha_card_rare_{pair:00}")
            .Do(template => dynamicRareEffectObject = PlaceOverlay(template))
            .SelectMany(_ => LoadTemplate($"fx_gacha_card_hope_{pair:00}"))
            .Do(template => staticRareEffectObject = PlaceOverlay(template))
            .Subscribe(_ => isRareEffectUpdatePosition = isRareEffectReady = true, _ => isRareEffectReady = true)
            .BindTo(this);
    }

    private SceneObject? PlaceOverlay(SceneObject? template)
    {
        if (template == null) return null;
        SceneObject effect = Place(template, isActive: true);
        // The whole tree must change its layer, since the overlay camera draws only that one.
        effect.SetLayerRecursively(LayerId.UI_OverrayEffect);
        effect.SetActive(false);
        return effect;
    }

    private void ShowEffect(SceneObject? effect)
    {
        if (effect == null) return;
        effect.SetActive(true);
        // Placed at once, because hidden effects aren't moved and this one may still lie at an old
        // place.
        UpdateRareEffectPosition();
    }

    private void UpdateRareEffectPosition()
    {
        if (!isRareEffectUpdatePosition || overlayEffectCamera == null) return;
        // The near plane is taken off, as the ray begins there: with a near plane at 0.3 the
        // effect lies 4.7 along the ray, 5 from the camera. If the near plane is beyond 5, it lies
        // 0.1 behind that plane.
        float near = overlayEffectCamera.Near, distance = near > EffectDistance ? LeastDistance : EffectDistance - near;
        Vector2 middle = RareEffectRect.GetScreenRect(uiCanvasCache, cornersBuffer).Center;
        (Vector3 origin, Vector3 direction) = overlayEffectCamera.ScreenPointToRay(middle);
        foreach (SceneObject? effect in (ReadOnlySpan<SceneObject?>)[dynamicRareEffectObject, staticRareEffectObject])
            if (effect != null && effect.ActiveSelf) effect.Transform.Position = origin + direction * distance;
    }

    private void DestoryRareEffect()
    {
        if (dynamicRareEffectObject != null) Destroy(dynamicRareEffectObject);
        if (staticRareEffectObject != null) Destroy(staticRareEffectObject);
        dynamicRareEffectObject = staticRareEffectObject = null;
    }
}
