/*
 * Moves the row of characters under a finger and once per frame. LineUp spaces the characters
 * around the chosen one and starts Advance, which then slides the row along by what is left of a
 * snap and turns the characters. Drag shifts the row directly and cancels a snap, while LetGo,
 * Previous and Next set a new one through SnapTo. The steps share snapLeft, the way still to go,
 * isMoving, which is true during a drag, and currentCharacter.
 */
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Sound;

namespace Ovra.Games.Stairs.Shop;

// The row of characters: it is dragged, snaps to the nearest one, and that one comes forward and spins.
public sealed partial class CharacterScroller
{
    const float minCharacterScale = 1,
        maxCharacterScale = 1.5f,
        spaceBetweenCharacters = 10;

    /// <summary>Towards the camera.</summary>
    const float movingAmount = 2;
    const float rotatingSpeed = 50,
        ResettingSpeed = 180,
        snappingTime = 0.3f;

    /// <summary>A drag is measured in the pixels of a phone this wide.</summary>
    const float PhoneWidth = 1080,
        thresholdX = 2,
        scrollingSpeed = 0.25f;

    /// <summary>
    /// Null until LineUp has run; OnClose disposes of it to end the calls to Advance.
    /// </summary>
    IDisposable? frames;
    float dragged,
        snapLeft,
        snapSpeed;
    bool isMoving;

    /// <summary>The row has to be drawn again.</summary>
    public event Action? Moved;

    /// <summary>
    /// Shifts are added to the present position, so the spacing comes out right only for characters
    /// that still stand at 0. With number 2 in the middle, number 0 goes to -20.
    /// </summary>
    void LineUp(CharacterInfo middle)
    {
        foreach (var character in listCharacter)
            MoveAndScaleCharacter(character, spaceBetweenCharacters * (character.characterSequenceNumber - middle.characterSequenceNumber));
        currentCharacter = middle;
        frames = Scene.Frames.Each(Advance);
    }

    /// <param name="right">In widths of the screen.</param>
    public void Drag(float right)
    {
        // Small movements add up until they reach thresholdX: 0.001 of the width is 1.08 pixels
        // and waits, while 0.01 is 10.8 and moves the row by 0.27.
        dragged += right * PhoneWidth;
        if (currentCharacter == null || Math.Abs(dragged) < thresholdX)
            return;
        MoveRow(dragged / 10 * scrollingSpeed);
        isMoving = true;
        dragged = 0;
        snapLeft = 0;
    }

    public void LetGo()
    {
        if (isMoving)
            SnapTo(GetNearestCharacter());
        isMoving = false;
        dragged = 0;
    }

    [RelayCommand]
    public void Previous() => Turn(-1);

    [RelayCommand]
    public void Next() => Turn(1);

    /// <summary>
    /// Past either end ElementAtOrDefault gives null, so the row stops there and does not wrap
    /// round.
    /// </summary>
    void Turn(int by)
    {
        if (currentCharacter != null && listCharacter.ElementAtOrDefault(currentCharacter.characterSequenceNumber + by) is { } neighbour)
            SnapTo(neighbour);
    }

    CharacterInfo GetNearestCharacter() => listCharacter.MinBy(character => Math.Abs(character.Position.X))!;

    void SnapTo(CharacterInfo character)
    {
        currentCharacter = character;
        SnappingAndRotating(-character.Position.X);
    }

    /// <summary>
    /// The speed follows from the distance, so a snap takes 0.3 seconds however far it goes: 10
    /// units run at about 33 a second.
    /// </summary>
    void SnappingAndRotating(float snapDistance)
    {
        snapLeft = snapDistance;
        snapSpeed = Math.Abs(snapDistance) / snappingTime;
        services.Sounds.Play(Effect.Tick);
    }

    internal void Advance(double frameTime)
    {
        var seconds = (float)frameTime;
        // The clamp ends the last step exactly on the goal, so snapLeft becomes 0 and the test for
        // spinning below can compare with 0.
        var step = Math.Clamp(snapLeft, -snapSpeed * seconds, snapSpeed * seconds);
        snapLeft -= step;
        MoveRow(step);
        for (var i = 0; i < listCharacter.Count; i++)
            if (listCharacter[i] == currentCharacter && !isMoving && snapLeft == 0)
                RotatingCharacter(listCharacter[i], seconds);
            else
                ResetingCharRotation(listCharacter[i], seconds);
        Moved?.Invoke();
    }

    // A character has a face on either side, so half a turn is as good as none.
    static void RotatingCharacter(CharacterInfo character, float seconds) =>
        character.Angle = MathF.IEEERemainder(character.Angle + rotatingSpeed * seconds, 180);

    /// <summary>
    /// Turns back towards 0 without passing it; from 90 degrees, the furthest a spin leaves it,
    /// this takes half a second.
    /// </summary>
    static void ResetingCharRotation(CharacterInfo character, float seconds) =>
        character.Angle -= Math.Clamp(character.Angle, -ResettingSpeed * seconds, ResettingSpeed * seconds);

    void MoveRow(float right)
    {
        for (var i = 0; i < listCharacter.Count; i++)
            MoveAndScaleCharacter(listCharacter[i], right);
    }

    /// <summary>
    /// Nearness is 1 in the middle and 0 from 5 units outwards. At 2.5 it is 0.5, which gives a
    /// scale of 1.25 and a depth of -1.
    /// </summary>
    static void MoveAndScaleCharacter(CharacterInfo character, float right)
    {
        var x = character.Position.X + right;
        var nearness = Math.Max(0, 1 - Math.Abs(x) / (spaceBetweenCharacters / 2));
        character.Position = new(x, 0, -movingAmount * nearness);
        character.Scale = float.Lerp(minCharacterScale, maxCharacterScale, nearness);
    }
}
