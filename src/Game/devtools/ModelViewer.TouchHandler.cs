/*
 * Turns the touches of the current frame into gestures and tells each to its callback; a check
 * whose callback is null does nothing. Update runs the checks in a fixed order and is meant to be
 * called once a frame. Pinches need exactly two fingers, while the other gestures go through
 * TryGetTouch and need exactly one. The state is static and partly shared: CheckDrag and CheckTap
 * both write anchorX and anchorY, and CheckFlick and CheckTap both write isTouchPhaseBegan, so
 * changing one check or the order can affect another.
 */
namespace Vandrix;

public sealed partial class ModelViewer
{
    /// <summary>Tells drags, pinches, flicks, taps and long touches to whoever has asked for them. A mouse counts as one finger.</summary>
    public static class TouchHandler
    {
        /// <summary>
        /// The rests and the reach are distances in pixels; MouseFlickRest takes the place of
        /// FlickRest where the platform is not a phone.
        /// </summary>
        private const float PinchSpeed = 0.005f, WheelStep = 0.1f, FlickRest = 5, MouseFlickRest = 15, TapReach = 0.5f;

        private static Action? touchCallback;
        private static Action<float, float>? dragCallback;
        private static Action<float>? zoomCallback;
        private static Action<int, Vector2, Vector2, float>? flickCallback;
        private static Action<bool, float>? touchTimeCallback;
        private static Action<bool, Vector2>? joyStickCallback;
        private static Action<Vector2>? tapCallback;
        private static bool isTouchCheck;
        private static float anchorX, anchorY;
        private static float longTouchTotalTime, longTouchAnchorTime;
        private static bool isTouchTimeBegan;
        private static float tapInterval = 0.2f;
        private static float tapAnchorTime;
        private static Vector2 joyStickTouchStart, joyStickTouchMove;
        private static float flickAnchorX, flickAnchorY, flickAnchorTime;
        private static bool isTouchPhaseBegan;
        private static float flickPreAnchorX, flickPreAnchorY;

        private static Vector2 s_touchTimePosition, s_touchTimeAnchor;
        /// <summary>
        /// The first is decided when a finger goes down and holds for the whole drag. The second is
        /// false whenever there is not exactly one finger.
        /// </summary>
        private static bool s_isDragOnControl, s_hasDragAnchor;

        public static void SetTouchCallback(Action? callback) => touchCallback = callback;
        public static void SetDragCallback(Action<float, float>? callback) => dragCallback = callback;
        public static void SetZoomCallback(Action<float>? callback) => zoomCallback = callback;

        /// <param name="callback">0, start and way as parts of the screen, seconds</param>
        public static void SetFlickCallback(Action<int, Vector2, Vector2, float>? callback) => flickCallback = callback;
        /// <summary>
        /// The callback gets whether a still touch is being held, and for how many seconds.
        /// </summary>
        public static void SetTouchTimeCallback(Action<bool, float>? callback) => touchTimeCallback = callback;
        /// <summary>
        /// The callback gets false with the starting point, then true with each later position, and
        /// at the end false with zero.
        /// </summary>
        public static void SetJoyStickCallback(Action<bool, Vector2>? callback) => joyStickCallback = callback;
        public static void SetTapCallback(Action<Vector2>? callback) => tapCallback = callback;

        /// <summary>All but the one for flicks.</summary>
        public static void ResetCallbacks()
        {
            touchCallback = null;
            dragCallback = null;
            zoomCallback = null;
            touchTimeCallback = null;
            joyStickCallback = null;
            tapCallback = null;
        }

        /// <summary>On: a flick counts only when its beginning was seen.</summary>
        public static void SetTouchCheck(bool isCheck) => isTouchCheck = isCheck;

        /// <param name="interval">the longest tap, in seconds</param>
        public static void SetTapInterval(float interval) => tapInterval = interval;

        public static void Update()
        {
            CheckDrag();
            CheckJoyStick();
            CheckZoom();
            CheckFlick();
            CheckTouchTime();
            CheckTap();
        }

        private static bool IsTouchDevice => Application.Platform is RuntimePlatform.Android or RuntimePlatform.IPhone;

        /// <summary>
        /// Reports the way since the last report, not since the start, so the receiver can add up
        /// the parts.
        /// </summary>
        private static void CheckDrag()
        {
            if (dragCallback is null) return;
            if (!TryGetTouch(out Touch touch))
            {
                // Forgetting the anchor here avoids a jump after a pinch: if the last anchor was
                // at x = 100 and the remaining finger is at 400, the drag starts from 400 and not
                // with a step of 300.
                s_hasDragAnchor = false;
                return;
            }
            Vector2 at = touch.Position;
            if (touch.Phase != TouchPhase.Began && !s_hasDragAnchor) (anchorX, anchorY) = (at.X, at.Y);     // one finger is left of a pinch
            s_hasDragAnchor = true;
            if (touch.Phase == TouchPhase.Began)
            {
                (anchorX, anchorY) = (at.X, at.Y);
                // A drag that began on a control stays silent even after it has left the control,
                // so that moving a slider does not turn the model.
                s_isDragOnControl = EventSystem.IsPointerOverUi(touch.FingerId);
            }
            else if (touch.Phase == TouchPhase.Moved && !s_isDragOnControl && (at.X != anchorX || at.Y != anchorY))
            {
                dragCallback(at.X - anchorX, at.Y - anchorY);
                (anchorX, anchorY) = (at.X, at.Y);
            }
        }

        private static void CheckJoyStick()
        {
            if (joyStickCallback is null || !TryGetTouch(out Touch touch)) return;
            switch (touch.Phase)
            {
                case TouchPhase.Began:
                    joyStickTouchStart = touch.Position;
                    joyStickCallback(false, joyStickTouchStart);
                    break;
                case TouchPhase.Moved:
                // A mouse held still goes on reporting its position each frame; a finger at rest
                // on a phone does not.
                case TouchPhase.Stationary when !IsTouchDevice:
                    joyStickTouchMove = touch.Position;
                    joyStickCallback(true, joyStickTouchMove);
                    break;
                case TouchPhase.Ended: joyStickCallback(false, Vector2.Zero); break;
            }
        }

        private static void CheckZoom()
        {
            if (zoomCallback is null) return;
            if (Input.TouchCount == 2)
            {
                Touch a = Input.Touches[0], b = Input.Touches[1];
                // The former distance less the present one, so fingers that close in give a
                // positive value. From 300 to 200 pixels apart is 100 * 0.005 = 0.5, which
                // ControllCameraByZoom adds to the camera's distance.
                zoomCallback(
                    (Vector2.Distance(a.Position - a.Delta, b.Position - b.Delta) - Vector2.Distance(a.Position, b.Position)) * PinchSpeed);
                return;
            }
            // A window that plays a phone has a wheel all the same. Over a list the wheel scrolls that.
            if (IsTouchDevice && Input.Wheel == 0) return;
            // Away from phones this is called in each frame without two touches, with 0 while the
            // wheel rests, so the receiver has to cope with 0.
            zoomCallback(Input.Wheel == 0 || EventSystem.IsPointerOverUi(-1) ? 0 : Input.Wheel * WheelStep);
        }

        private static void CheckFlick()
        {
            // A touch over a control is passed over in every phase, so a beginning there is not
            // recorded.
            if (flickCallback is null || !TryGetTouch(out Touch touch) || EventSystem.IsPointerOverUi(touch.FingerId)) return;
            Vector2 at = touch.Position;
            float now = Time.UnscaledNow;
            if (touch.Phase == TouchPhase.Began)
            {
                flickAnchorX = at.X;
                flickAnchorY = at.Y;
                flickAnchorTime = now;
                isTouchPhaseBegan = true;
                (flickPreAnchorX, flickPreAnchorY) = (at.X, at.Y);
            }
            else if (touch.Phase == TouchPhase.Ended)
            {
                // With the check on, an end is dropped when its beginning was not recorded, for
                // instance because it lay over a control.
                if (isTouchCheck && !isTouchPhaseBegan) return;
                isTouchPhaseBegan = false;
                var screen = new Vector2(Application.Screen.Width, Application.Screen.Height);
                var start = new Vector2(flickAnchorX, flickAnchorY);
                // Start and way are divided by the window's size: 500 pixels to the right in a
                // window 1000 wide is 0.5. Every end gets here, however short the way, so the
                // receiver decides what counts as a flick.
                flickCallback(0, start / screen, (at - start) / screen, now - flickAnchorTime);
            }
            else if (isTouchPhaseBegan
                && Vector2.Distance(at, new Vector2(flickPreAnchorX, flickPreAnchorY)) < (IsTouchDevice ? FlickRest : MouseFlickRest))
            {
                // While the finger is still near its starting point, the clock starts over. A
                // second of holding followed by a swipe of 0.1 seconds thus reports about 0.1 and
                // not 1.1.
                flickAnchorTime = now;
                (flickPreAnchorX, flickPreAnchorY) = (flickAnchorX, flickAnchorY);
            }
        }

        private static void CheckTouchTime()
        {
            if (touchTimeCallback is null) return;
            float now = Time.UnscaledNow;
            bool isTouched = TryGetTouch(out Touch touch);
            // On a phone nothing is reported without a finger, while with a mouse the callback
            // goes on being called, using the last known position.
            if (!isTouched && IsTouchDevice) return;
            if (isTouched) s_touchTimePosition = touch.Position;
            if (isTouched && touch.Phase == TouchPhase.Began)
            {
                s_touchTimeAnchor = touch.Position;
                longTouchTotalTime = 0;
                longTouchAnchorTime = now;
                isTouchTimeBegan = true;
            }
            bool isOver = isTouched && touch.Phase is TouchPhase.Ended or TouchPhase.Canceled;
            // Any change of position ends the hold, however small. Only a new beginning starts it
            // again, since nothing else sets isTouchTimeBegan.
            if (isOver || s_touchTimePosition != s_touchTimeAnchor)
            {
                isTouchTimeBegan = false;
                longTouchTotalTime = 0;
                longTouchAnchorTime = now;
                s_touchTimeAnchor = s_touchTimePosition;
            }
            // A touch that began at 10 and has not moved by 10.5 reports true and 0.5; once it
            // moves or ends, the report is false and 0.
            if (isTouchTimeBegan) longTouchTotalTime = now - longTouchAnchorTime;
            touchTimeCallback(isTouchTimeBegan, longTouchTotalTime);
        }

        /// <summary>
        /// A tap needs a recorded beginning and an end less than tapInterval later: at the default
        /// 0.2, a touch of 0.15 seconds counts and one of exactly 0.2 does not.
        /// </summary>
        private static void CheckTap()
        {
            if (tapCallback is null || !TryGetTouch(out Touch touch)) return;
            Vector2 anchor = new(anchorX, anchorY);
            if (touch.Phase == TouchPhase.Began)
            {
                anchorX = touch.Position.X;
                anchorY = touch.Position.Y;
                isTouchPhaseBegan = true;
                tapAnchorTime = Time.UnscaledNow;
            }
            else if (touch.Phase == TouchPhase.Ended && isTouchPhaseBegan)
            {
                isTouchPhaseBegan = false;
                if (Time.UnscaledNow - tapAnchorTime < tapInterval) tapCallback(anchor);
            }
            else if (isTouchPhaseBegan && Vector2.Distance(touch.Position, anchor) > TapReach) isTouchPhaseBegan = false;
        }

        /// <summary>The only finger; with several there is none.</summary>
        private static bool TryGetTouch(out Touch touch)
        {
            // With no finger or several, the touch is only a default value, so callers have to
            // look at the result first.
            touch = Input.TouchCount == 1 ? Input.Touches[0] : default;
            return Input.TouchCount == 1;
        }
    }
}
