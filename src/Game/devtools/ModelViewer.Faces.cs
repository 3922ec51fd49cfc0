namespace Vandrix;

public sealed partial class ModelViewer
{
    /// <summary>The face event that shows now.</summary>
    private HeroFacialEvent? m_shownFace;

    /// <summary>The player takes the animator's place, so no event fires: the face is looked up by the clip's time.</summary>
    private void ShowFaceOfClip()
    {
        if (animationPlayer == null || animationPlayer.CurState is not { } state || state.clip == null) return;
        if (!animationPlayer.SceneObject.TryGetComponent(out KyBattleHeroAnimation? events)) return;
        if (!animationPlayer.SceneObject.TryGetComponent(out KyHeroFaceTextureController? face)) return;

        float frame = (state.clip.IsLooping ? state.time % state.clip.Length : state.time) * state.clip.FrameRate;
        HeroFacialEvent? last = events.GetAnimationEventList(state.clip)?.OfType<HeroFacialEvent>().LastOrDefault(ev => ev.time <= frame);
        if (last == m_shownFace) return;
        m_shownFace = last;
        events.SetFacialReciver(face);
        if (last is null) face.ResetFacial(0);
        else events.DoEvent(last);
    }
}
