/*
 * Plays the particles, sounds and settling shake that go with putting and breaking pieces.
 * PlayEffectPut starts the effect and, if something was put, hands the first piece to Shake, which
 * hides it while a second body moves in its place. When the shake is over, the piece is shown
 * again and the shaker goes back to a queue for reuse. Both ways also see to it that the block
 * map's connection state is refreshed for pieces that do not refresh it themselves.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>What is seen and heard when pieces are put and broken.</summary>
public sealed class KyStageMakerEffectManager : Singleton<KyStageMakerEffectManager>
{
    private const string BreakSound = "se_stagemaker_delete00";

    /// <summary>Holds those that do not shake.</summary>
    [TemplateField(Required = true)] public SceneObject m_shakeObjectCacheRoot = null!;
    [TemplateField(Required = true)] public KyStageMakerEffectShakeItem m_shakeEffectDefaultItem = null!;

    /// <summary>
    /// Shakers at rest. StartStep puts in the first one; if several pieces settle at once and the
    /// queue runs empty, Shake makes another, which joins the queue afterwards.
    /// </summary>
    private readonly Queue<KyStageMakerEffectShakeItem> m_shakeEffectCache = [];

    public IObservable<Unit> PreLoadEffectAsync() => KyBattleFactory.LoadStageMakerEffect();

    /// <param name="selecter">shows the place</param>
    public void PlayEffectPut(KyStageMakerStageItemBase selecter, List<KyStageMakerStageItemBase> putItems)
    {
        Vector3 place = selecter.Transform.Position;
        Create($"fx_stgm00_put_{SizeOf(selecter.StageItemRecord!.effect_type)}", place, selecter.Transform.Rotation);
        KyAudioManager.PlaySe3D(KyStageMakerDefine.SE_PUT, place);
        // Just the first piece shakes, however many were put. With an empty list there is no shake
        // whose end could refresh the connections, so that is done here at once.
        if (putItems.Count > 0) Shake(selecter, putItems[0]);
        else if (!selecter.IsImmediateUpdateConnectionState()) KyStageMakerBuildManager.Instance.BlockMap.UpdateConnectionState(false);
    }

    public void PlayEffectBreak(Vector3 place, Quaternion rotation, int effectType, Color color)
    {
        // The effect may be null, and then just the colouring is skipped; the sound plays in
        // either case. Only the first colouring part found in the effect is tinted.
        SceneObject? effect = Create($"fx_stgm00_break_{SizeOf(effectType)}", place, rotation);
        if (effect != null)
            foreach (KyStageMakerEffectApplyStartColor part in effect.GetComponentsInChildren<KyStageMakerEffectApplyStartColor>().Take(1))
                part.ApplyColor(color);
        KyAudioManager.PlaySe3D(BreakSound, place);
    }

    protected override void StartStep()
    {
        // The template itself stays hidden and serves for copying; PlayAsync switches on the copy
        // it uses.
        m_shakeEffectDefaultItem.SceneObject.SetActive(false);
        m_shakeEffectCache.Enqueue(MakeShakeItem());
    }

    private static SceneObject? Create(string name, Vector3 place, Quaternion rotation) =>
        KyBattleFactory.CreateEffect(name, place, rotation, Vector3.One);

    /// <summary>
    /// Any effect type without a case of its own falls back to the plain square, so an unknown
    /// number still gives a usable name.
    /// </summary>
    private static string SizeOf(int effectType) => (MASTER_STAGEMAKER_ID)effectType switch
    {
        MASTER_STAGEMAKER_ID.EFFECT_RECTANGLE => "rectangle",
        MASTER_STAGEMAKER_ID.EFFECT_HUGE => "huge",
        MASTER_STAGEMAKER_ID.EFFECT_SQUARE_BIG => "square_big",
        _ => "square",
    };

    /// <summary>A second body shakes in the piece's place. Nothing can be taken back until it has come to rest.</summary>
    private void Shake(KyStageMakerStageItemBase selecter, KyStageMakerStageItemBase item)
    {
        KyBlockMap blocks = KyStageMakerBuildManager.Instance.BlockMap;
        // Without a body to shake, the piece stays visible and undo is left alone. The connection
        // refresh that would follow the shake has to happen now.
        SceneObject? mesh = item.GetMeshForEffect();
        if (mesh == null)
        {
            if (!item.IsImmediateUpdateConnectionState()) blocks.UpdateConnectionState(false);
            return;
        }
        // The second body stands where the real piece is, so its colliders are turned off to keep
        // it from being hit as well.
        foreach (Collider collider in mesh.GetComponentsInChildren<Collider>()) collider.Enabled = false;
        SetUndoEnabled(false);
        // The list is kept for the callback, so that the renderers hidden here are the same ones
        // that are shown again.
        Renderer[] hidden = item.GetComponentsInChildren<Renderer>();
        foreach (Renderer renderer in hidden) renderer.Enabled = false;
        // Ground has its neighbours updated at once, without waiting for the shake to end.
        if (item.isGround) blocks.UpdateNearBlock();
        KyStageMakerEffectShakeItem shake = m_shakeEffectCache.Count > 0 ? m_shakeEffectCache.Dequeue() : MakeShakeItem();
        // Runs about half a second later, and the piece may have been destroyed by then. That is
        // why the renderers and the piece are checked for null again; for a piece that is gone the
        // connections are refreshed in any case.
        shake.PlayAsync(mesh, selecter).Subscribe(_ =>
        {
            foreach (Renderer renderer in hidden)
                if (renderer != null) renderer.Enabled = true;
            SetUndoEnabled(true);
            // PlayAsync hung the body under the shaker. It has to go before the shaker is used
            // again, or the old body would shake along with the next piece.
            Destroy(mesh);
            shake.SceneObject.SetActive(false);
            shake.Transform.SetParent(m_shakeObjectCacheRoot.Transform);
            m_shakeEffectCache.Enqueue(shake);
            if (item == null || !item.IsImmediateUpdateConnectionState()) blocks.UpdateConnectionState(false);
        }).BindTo(this);
    }

    private static void SetUndoEnabled(bool isEnable)
    {
        // Either button may be absent, and asking for its instance is then avoided.
        if (KyStageMakerUiUndoButton.IsValid) KyStageMakerUiUndoButton.Instance.SetEnableCount(isEnable);
        if (KyStageMakerUiRedoButton.IsValid) KyStageMakerUiRedoButton.Instance.SetEnableCount(isEnable);
    }

    private KyStageMakerEffectShakeItem MakeShakeItem() => Copy(m_shakeEffectDefaultItem, m_shakeObjectCacheRoot.Transform);
}
