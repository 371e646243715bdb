/*
 * Answers damage to the player with a splash over the screen and an arrow towards its source. Init
 * has to come first: it finds the images by name and makes ShowDamage the player's damage handler.
 * ShowDamage filters by type, turns the arrow and then picks a splash by the health left. Follow
 * turns the arrow anew with each call until its time is over. The gap between splashes counts game
 * time, while the arrow and all fades run on real time.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public partial class UIManager
{
    /// <summary>Shows that the player is hurt, how badly and from where.</summary>
    public sealed class DamageView
    {
        public List<DamageInfo.DamageType> damageToDisplay = new()
        {
            DamageInfo.DamageType.Unknown, DamageInfo.DamageType.KillZone, DamageInfo.DamageType.Fall,
            DamageInfo.DamageType.Impact,
            DamageInfo.DamageType.Bullet, DamageInfo.DamageType.Explosion, DamageInfo.DamageType.Physical,
            DamageInfo.DamageType.Radiation, DamageInfo.DamageType.Chemical, DamageInfo.DamageType.Heat,
            DamageInfo.DamageType.Psycho, DamageInfo.DamageType.Hungry, DamageInfo.DamageType.Thirsty,
        };

        /// <summary>Seconds in which the usual splash fades.</summary>
        public float fullScreenSplashDelay = 1.2f;

        /// <summary>Seconds of game time between two splashes.</summary>
        public float minDamageDisplaydelay = 0.5f;

        private const float ArrowTime = 3f;
        private const float DyingTime = 2f;

        private Image? fullScreenSplash;

        /// <summary>Shown when hardly any health is left.</summary>
        private Image? splashImage;
        private Image? arrowImage;
        private Transform? attacker;
        private double arrowUntil;
        /// <summary>
        /// Minus infinity makes the first damage pass the test for the gap, whatever the clock
        /// says.
        /// </summary>
        private double lastDamageDisplayTime = double.NegativeInfinity;
        private FPPlayerEventHandler? m_player;

        public void Init(FPPlayerEventHandler player)
        {
            List<SingleImage> images = Objects.FindAll<SingleImage>(includeInactive: true);
            fullScreenSplash = Find("Damage circle");
            splashImage = Find("Damage view");
            arrowImage = Find("Damage arrow");
            m_player = player;
            m_player.HUDFlashDamage = ShowDamage;
            // Fading in zero seconds hides the images at once, so that none is seen before the
            // first damage.
            fullScreenSplash.IfExists()?.FadeAlpha(0f, 0f, inRealTime: true);
            splashImage.IfExists()?.FadeAlpha(0f, 0f, inRealTime: true);
            arrowImage.IfExists()?.FadeAlpha(0f, 0f, inRealTime: true);

            Image? Find(string name) => images.Find(image => image.ImageName == name).IfExists()?.Back;
        }

        public void ShowDamage(DamageInfo info)
        {
            if (!damageToDisplay.Contains(info.Type))
            {
                return;
            }

            // The arrow comes before the test for the gap, so a second attacker within half a
            // second still turns it, though no new splash follows.
            if (info.Source != null)
            {
                ShowArrow(info);
            }

            if (Time.Now - lastDamageDisplayTime < minDamageDisplaydelay)
            {
                return;
            }

            lastDamageDisplayTime = Time.Now;
            // A player who offers no health value counts as unhurt, which leads to the weakest
            // splash.
            float health = m_player!.GetPlayerHpPercent?.Invoke() ?? 100f;
            if (health < 1f)
            {
                Flash(fullScreenSplash, 1f, DyingTime);
                Flash(splashImage, 1f, DyingTime);
                return;
            }

            // The less health, the stronger the splash: 65 gives 0.6, and 10 gives 0.8.
            float alpha = health switch { >= 80f => 0.4f, >= 50f => 0.6f, >= 20f => 0.7f, _ => 0.8f };
            Flash(fullScreenSplash, alpha, fullScreenSplashDelay);
        }

        /// <summary>Turns an arrow that points up towards the attacker, also while the player turns to look for him.</summary>
        public void ShowArrow(DamageInfo info)
        {
            if (arrowImage != null)
            {
                attacker = info.Source;
                // Set before Follow runs, since Follow does nothing once this time has passed.
                arrowUntil = Time.RealNow + ArrowTime;
                Follow();
                Flash(arrowImage, 1f, ArrowTime);
            }
        }

        public void Follow()
        {
            if (attacker == null || arrowImage == null || Time.RealNow > arrowUntil)
            {
                return;
            }

            Transform player = m_player!.Transform;
            // Without its height the way is level, so a source above or below does not widen the
            // angle.
            Vector3 way = (attacker.Position - player.Position) with { Y = 0f };
            Vector3 ahead = player.Forward;
            float product = ahead.Length() * way.Length();
            // A source straight above leaves a way of length zero, and the angle is then 0 instead
            // of a division by zero. The clamp catches rounding just beyond 1, for which Acos
            // would give NaN.
            float angle = product < 1e-6f ? 0f : MathF.Acos(Math.Clamp(Vector3.Dot(ahead, way) / product, -1f, 1f));
            // Acos gives 0 to pi without telling left from right; the sign of the local X adds
            // that. A source exactly to the right gives pi/2 and side 1, so the arrow turns by
            // -pi/2, clockwise from up to right.
            float side = player.PointToLocal(attacker.Position).X >= 0f ? 1f : -1f;
            arrowImage.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -side * angle);
        }

        private static void Flash(Image? image, float alpha, float seconds)
        {
            // The first fade takes no time and sets the starting strength, from which the second
            // one sinks to 0. In the other order the image would stay visible.
            image.IfExists()?.FadeAlpha(alpha, 0f, inRealTime: true);
            image.IfExists()?.FadeAlpha(0f, seconds, inRealTime: true);
        }
    }
}
