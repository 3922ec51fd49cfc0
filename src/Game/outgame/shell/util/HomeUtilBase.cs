using System.Reactive;
using System.Reactive.Linq;
using Main.Common;

namespace Main.Util;

/// <summary>Short ways to the home's sounds, hero and camera.</summary>
public class HomeUtilBase : Component
{
    private const float BlendSeconds = 0.3f;

    protected static World.Hero Hero => World.HeroManager.Instance.currentHomeHero;
    private static ClipPlayer mainCameraAnimation => MainControl.Instance.mainCamera!.GetComponent<ClipPlayer>()!;

    public static void PlaySeStatic(string file) => KyAudioManager.PlaySe(file);
    public static void PlaySeStatic(SoundSeMain sound) => PlaySeStatic(sound.Name());
    public static void PlaySwitch(bool isOn) => PlaySeStatic(isOn ? SoundSeMain.SE_UI_SYSEM_ON00 : SoundSeMain.SE_UI_SYSEM_OFF00);
    public static void PlaySeLoopStatic(string file) => KyAudioManager.PlaySe(file, isLoop: true);
    public static void PlaySeLoopStatic(SoundSeMain sound) => PlaySeLoopStatic(sound.Name());
    public static void PlaySeLoop3DStatic(string file, Vector3 position) => KyAudioManager.PlaySe3D(file, position, isLoop: true);
    public static void StopSeStatic(string file) => KyAudioManager.StopSe(file);
    public static void StopSeStatic(SoundSeMain sound) => StopSeStatic(sound.Name());
    public static void PlaySystemVoiceStatic(string file) => KyAudioManager.PlaySystemVoice(file);
    public static void PlaySystemVoiceStatic(SoundSystemVoice voice) => PlaySystemVoiceStatic(voice.Name());

    public void PlaySe(string file) => PlaySeStatic(file);
    public void PlaySe(SoundSeMain sound) => PlaySeStatic(sound);
    public void PlaySeLoop(string file) => PlaySeLoopStatic(file);
    public void PlaySeLoop(SoundSeMain sound) => PlaySeLoopStatic(sound);
    public void PlaySeLoop3D(string file, Vector3 position) => PlaySeLoop3DStatic(file, position);
    public void StopSe(string file) => StopSeStatic(file);
    public void StopSe(SoundSeMain sound) => StopSeStatic(sound);
    public void PlaySystemVoice(string file) => PlaySystemVoiceStatic(file);
    public void PlaySystemVoice(SoundSystemVoice voice) => PlaySystemVoiceStatic(voice);

    public void PlayHeroVoice(int aGroupId) => Hero.PlayVoice(aGroupId);
    public void AnimSetBoolTrue(string name) => Hero.SetAnimatorParameter(name, true);
    public void AnimSetBoolFalse(string name) => Hero.SetAnimatorParameter(name, false);
    public void AnimSetTrigger(string name) => Hero.SetAnimatorTrigger(name);
    public void ShowSimbleWebView(int index) => MainControl.Instance.SimpleHtmlWindow.Open(index);

    /// <summary>Moves the camera along a clip that is loaded.</summary>
    public void MainCameraAnimationBlend(string animation)
    {
        mainCameraAnimation.Stop();
        if (mainCameraAnimation[animation] is not null) mainCameraAnimation.CrossFade(animation, BlendSeconds);
    }

    /// <summary>One value, also when there is no such clip.</summary>
    public IObservable<Unit> MainCameraAnimationLoadAsObservable(string animation, bool uiBlock) => Observable.Defer(() =>
    {
        ClipPlayer player = mainCameraAnimation;
        if (player[animation] is not null) return Observable.Return(Unit.Default);
        if (uiBlock) MainContentViewManager.Instance.SetBlocking(true);
        return YbAssetBundleLoaderEx.LoadAssetAsObservable<AnimationClip>("Camera/" + animation, true)
            .Catch(Observable.Return<AnimationClip?>(null))
            .Take(1)
            .Select(clip =>
            {
                if (uiBlock) MainContentViewManager.Instance.SetBlocking(false);
                if (clip != null && player != null) player.AddClip(clip, animation);
                return Unit.Default;
            });
    });

    public IObservable<Unit> MainCameraAnimationLoadAndBlendAsObservable(string animation, bool uiBlock) =>
        MainCameraAnimationLoadAsObservable(animation, uiBlock).Do(_ => MainCameraAnimationBlend(animation));

    public void MainCameraAnimationLoadAndBlend(string animation) =>
        MainCameraAnimationLoadAndBlendAsObservable(animation, uiBlock: false).Subscribe().BindTo(this);
}
