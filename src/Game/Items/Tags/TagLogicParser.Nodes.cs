/*
 * Defines the tokens of the filter language and the nodes of the tree that a filter becomes.
 * Evaluation recurses from the root with one set of tags until it reaches tag or any nodes.
 * Operator nodes start without operands, which the parser assigns later; evaluating changes
 * nothing in the tree, so it can be used again.
 */
using System;
using System.Collections.Generic;

namespace Emberwold;

/// <content>What a filter consists of.</content>
public static partial class TagLogicParser
{
    private enum Token
    {
        OpenRoundBracked = 0,
        CloseRoundBracket = 1,
        Tag = 2,
        And = 3,
        Or = 4,
        Not = 5,
        EOF = 6,
        Any = 7,
    }

    private abstract class Node
    {
        public abstract bool Evaluate(HashSet<string> tags);

        /// <summary>An operator taken as an operand has none itself, which shows only when it is reached.</summary>
        protected static bool Evaluate(Node? operand, HashSet<string> tags)
        {
            // A null operand makes the conditional call yield null rather than false, and that
            // triggers the throw.
            return operand?.Evaluate(tags) ?? throw new FormatException("An operand is missing");
        }
    }

    private sealed class AnyNode : Node
    {
        public override bool Evaluate(HashSet<string> tags) => true;
    }

    private sealed class TagNode(string tag) : Node
    {
        public override bool Evaluate(HashSet<string> tags) => tags.Contains(tag);
    }

    private sealed class NotNode : Node
    {
        public Node? Node { get; set; }

        public override bool Evaluate(HashSet<string> tags) => !Evaluate(Node, tags);
    }

    private sealed class BinaryNode(Token operation) : Node
    {
        public Node? Left { get; set; }

        public Node? Right { get; set; }

        public override bool Evaluate(HashSet<string> tags)
        {
            // The right side is skipped once the left decides, so an operand missing there goes
            // unnoticed in that call.
            return operation == Token.And
                ? Evaluate(Left, tags) && Evaluate(Right, tags)
                : Evaluate(Left, tags) || Evaluate(Right, tags);
        }
    }
}
