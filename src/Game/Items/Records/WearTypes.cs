using System;

namespace Emberwold;

/// <summary>
/// The slots that an item fits (low half) and the one it is worn in (high half: the same flag, shifted left by 15).
/// Stored as a number.
/// </summary>
[Flags]
public enum WearTypes
{
    None = 0,
    Head = 2,
    Body = 4,
    LeftHand = 8,
    RightHand = 16,
    Legs = 32,
    QuickSelect = 64,
    ArmorSlot = 128,
    AdditionalWeapon = 256,
    FastWeapon = 512,
    TechnicalSlotA = 1024,
    Neck = 2048,

    HeadWeared = Head << 15,
    BodyWeared = Body << 15,
    LeftHandWeared = LeftHand << 15,
    RightHandWeared = RightHand << 15,
    LegsWeared = Legs << 15,
    QuickSelectWeared = QuickSelect << 15,
    ArmorSlotWeared = ArmorSlot << 15,
    AdditionalWeaponWeared = AdditionalWeapon << 15,
    FastWeaponWeared = FastWeapon << 15,
    TechnicalSlotAWeared = TechnicalSlotA << 15,
    NeckWeared = Neck << 15,

    FirstWeared = HeadWeared,
    LastWeared = NeckWeared,
}
